#pragma once
#include "base/Ptr.h"
#include "ui/presenters/world/IBossPresenter.h"

namespace Diza {

struct BossMetaData;
struct ParsedBossState;

class BossPresenter final : public base::Object, public IBossPresenter {
public:
    /// For a shire without a boss, the name is empty and the metadata null.
    BossPresenter(std::string name, Ptr<BossMetaData> bossMetadata, Ptr<ParsedBossState> bossState)
        : _name(std::move(name)), _metadata(std::move(bossMetadata)), _state(std::move(bossState)) {}

    std::string Name() const override { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    int BeatenAmount() const override;
    int BattlesAmount() const override;
    int NextBattle() const override;
    int LastVictory() const override;
    bool IsActive() const override;
    int RemainingSeconds(double unixTime) const override;
    float RecoveryProgress(int unixTime) const override;
    std::string SpriteName() const override;

private:
    std::string _name;
    Ptr<BossMetaData> _metadata;
    Ptr<ParsedBossState> _state;
};

}  // namespace Diza
