#pragma once
#include "engine/scene/Component.h"

namespace Diza {

class BattleResultsInfo;

/// Decides what happens when a battle is over, or when the player leaves before it has begun.
class IBattleEndBehaviour {
public:
    virtual ~IBattleEndBehaviour() = default;

    virtual void Setup() = 0;
    /// The battle is decided. A pause and perhaps a lesson follow, before it is finished.
    virtual void OnDecided(const BattleResultsInfo& info) = 0;
    virtual void Finish(BattleResultsInfo& info) = 0;
    virtual void Back() = 0;
    virtual bool IsFinished() const = 0;
    /// Calls Finish once. Later calls do nothing.
    virtual void FinishBattle(BattleResultsInfo& info) = 0;
};

class TessanBattleEndBehaviour : public engine::Component, public IBattleEndBehaviour {
public:
    void Setup() override {}
    void OnDecided(const BattleResultsInfo&) override {}
    bool IsFinished() const override { return _isFinished; }
    void FinishBattle(BattleResultsInfo& info) override {
        if (!std::exchange(_isFinished, true)) Finish(info);
    }

private:
    bool _isFinished = false;
};

/// Does nothing after the battle.
class StandaloneEndBehaviour final : public TessanBattleEndBehaviour {
public:
    void SetScene(std::string sceneName) { _sceneName = std::move(sceneName); }
    void Finish(BattleResultsInfo&) override {}
    void Back() override {}

private:
    std::string _sceneName;
};

/// Calls a callback for each of the two ways to end a battle.
class CustomEndBehaviour final : public TessanBattleEndBehaviour {
public:
    void Init(std::function<void()> onFinish, std::function<void()> onBack) {
        _onFinish = std::move(onFinish);
        _onBack = std::move(onBack);
    }
    void Finish(BattleResultsInfo&) override { _onFinish(); }
    void Back() override { _onBack(); }

private:
    std::function<void()> _onFinish, _onBack;
};

}  // namespace Diza
