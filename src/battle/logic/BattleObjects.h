#pragma once
#include "base/Link.h"
#include "base/namespaces.h"
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace BattleLogic {

class BaseDizaPlayer;
class BattleObjects;

/// Root of the classes that a battle is made of. Whoever holds one can ask for its real class.
class BattleObject {
public:
    BattleObject() = default;
    BattleObject(const BattleObject&) = delete;
    BattleObject& operator=(const BattleObject&) = delete;
    virtual ~BattleObject() = default;
};

/// What the rules ask of the floors above.
struct BattleServices {
    /// The text of a key in the player's language; without it the key itself.
    std::function<std::string(std::string_view key)> GetLocalizedString;
};

/// Owns everything that belongs to one battle. Its members point to each other, also to dead units and used effects, so
/// all of them stay until the whole battle is dropped, the last one made first.
class BattleObjects {
public:
    BattleObjects() = default;
    explicit BattleObjects(BattleServices services) : _services(std::move(services)) {}
    BattleObjects(const BattleObjects&) = delete;
    BattleObjects& operator=(const BattleObjects&) = delete;
    ~BattleObjects();

    template <class T, class... Args>
    T& Make(Args&&... args) {
        return Keep(std::make_unique<T>(std::forward<Args>(args)...));
    }
    template <class T>
    T& Keep(std::unique_ptr<T> object) {
        _owned.push_back({object.get(), [](void* owned) { delete static_cast<T*>(owned); }});
        return *object.release();
    }

    const BattleServices& Services() const { return _services; }

private:
    struct Owned {
        void* object;
        void (*free)(void*);
    };

    BattleServices _services;
    std::vector<Owned> _owned;
};

}  // namespace BattleLogic
