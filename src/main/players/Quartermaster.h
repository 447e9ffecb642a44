#pragma once
#include <string>

class Fingers;

/// Looks after the army between battles, one tap at a time: it trains, gives potions, promotes, unlocks, forges and
/// buys ships, whenever the player can pay for it.
class Quartermaster {
public:
    /// With `onlyRecruits`, it unlocks new regiments and does nothing else.
    Quartermaster(Fingers& fingers, bool onlyRecruits) : _fingers(fingers), _onlyRecruits(onlyRecruits) {}

    /// From the world map, opens a screen on which there is something to do. Returns false when there is none.
    bool GoToWork();
    /// Takes one step on the screen that is open. Returns false when nothing is left to do there.
    bool Work();
    /// The time until every regiment has all its soldiers again.
    static int SecondsToHeal();

private:
    bool Train();
    bool GivePotions();
    bool ChooseInCamp();
    bool Promote();
    bool ChooseInForge();
    bool Forge();
    bool BuyShip();
    /// Selects the regiment in the strip of portraits. Returns false when it is selected already.
    bool SelectRegiment(const std::string& id);

    Fingers& _fingers;
    bool _onlyRecruits;
    std::string _regimentInForge;
    int _stripDrags = 0;  // made in search of one regiment
};
