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

/// The base of all objects of a battle. It allows their real class to be determined at run time.
class BattleObject {
public:
    BattleObject() = default;
    BattleObject(const BattleObject&) = delete;
    BattleObject& operator=(const BattleObject&) = delete;
    virtual ~BattleObject() = default;
};

/// Services that the rules need from the rest of the game.
struct BattleServices {
    /// Returns the text of a key in the player's language. If it is empty, the rules use the key itself.
    std::function<std::string(std::string_view key)> GetLocalizedString;
};

/// Owns all objects of one battle. They refer to each other, even to dead units and expired effects, so all of them
/// live until the battle is destroyed. They are destroyed in reverse order.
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
