#pragma once
#include "battle/ui/infotexts/IBITDisplayInfo.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Shows one battle info text. The animator on the same object starts with the trigger "Start" and controls what is
/// visible.
class BITViewer : public engine::Component {
public:
    float PauseLength = 2;  // how long it blocks its queue, in seconds; half as long when `fast` is set

    /// Ends when the pause is over, or when the viewer is destroyed.
    static engine::Routine DisplayAnimation(Ref<BITViewer> viewer, Ref<engine::SceneObject> position, bool fast);
    virtual void Enable() { Object().SetActive(true); }
    /// Sets the object to follow. Null stops following.
    void setFollow(engine::SceneObject* target);
    void Speedup();
    /// Its animation would begin anew when the screen that it belongs to is opened again.
    void OnDisabled() override {
        if (_hasStarted) Object().Destroy();
    }

    FIELDS(PauseLength, _offset3D, _offset2D, _hideWhenObscured)

private:
    Vec3 _offset3D;
    Vec2 _offset2D;
    bool _hideWhenObscured = false;
    bool _isFast = false;
    bool _hasStarted = false;
};

template <class Info>
class BITInfoViewer : public BITViewer {
public:
    virtual void Show(const Info& info) = 0;
};

// The shadow of an icon may be null.

class BITDamageViewer final : public BITInfoViewer<BITDamageInfo> {
public:
    Ref<engine::UISprite> DmgIcon, DmgIconShadow;
    Ref<engine::UILabel> DmgNumber;

    void Show(const BITDamageInfo& info) override;

    FIELDS_OF(BITViewer, DmgIcon, DmgIconShadow, DmgNumber)
};

class BITCritDamageViewer final : public BITInfoViewer<BITCritDamageInfo> {
public:
    Ref<engine::UISprite> CritIcon, CritIconShadow, DmgIcon, DmgIconShadow;
    Ref<engine::UILabel> Prefix, CritDmgNumber, DmgNumber;

    void Show(const BITCritDamageInfo& info) override;

    FIELDS_OF(BITViewer, CritIcon, CritIconShadow, DmgIcon, DmgIconShadow, Prefix, CritDmgNumber, DmgNumber)
};

class BITBonusDamageViewer final : public BITInfoViewer<BITBonusDamageInfo> {
public:
    Ref<engine::UISprite> BonusIcon, BonusIconShadow, DmgIcon, DmgIconShadow;
    Ref<engine::UILabel> Text, DmgNumber;

    void Show(const BITBonusDamageInfo& info) override;

    FIELDS_OF(BITViewer, BonusIcon, BonusIconShadow, DmgIcon, DmgIconShadow, Text, DmgNumber)
};

class BITGenericIconTextViewer final : public BITInfoViewer<BITGenericIconTextInfo> {
public:
    Ref<engine::UISprite> Icon, IconShadow;
    Ref<engine::UILabel> Text;

    void Show(const BITGenericIconTextInfo& info) override;

    FIELDS_OF(BITViewer, Icon, IconShadow, Text)
};

class BITLootWagonViewer final : public BITInfoViewer<BITLootWagonTextInfo> {
public:
    Ref<engine::UILabel> TitleLabel, DescriptionLabel;

    void Show(const BITLootWagonTextInfo& info) override;

    FIELDS_OF(BITViewer, TitleLabel, DescriptionLabel)
};

class BITLootWagonFailedViewer final : public BITInfoViewer<BITLootWagonTextFail> {
public:
    Ref<engine::UILabel> DescriptionLabel;

    void Show(const BITLootWagonTextFail& info) override;

    FIELDS_OF(BITViewer, DescriptionLabel)
};

class BITMortarChargingViewer final : public BITInfoViewer<BITMortarChargingInfo> {
public:
    Ref<engine::UILabel> DescriptionLabel;

    void Show(const BITMortarChargingInfo& info) override;

    FIELDS_OF(BITViewer, DescriptionLabel)
};

/// An amount of 0 is invisible, but blocks the queue like any other.
class BITResourceViewer final : public BITInfoViewer<BITResourceInfo> {
public:
    Ref<engine::UISprite> Icon, IconShadow;
    Ref<engine::UILabel> Text;

    void Show(const BITResourceInfo& info) override;
    void Enable() override { Object().SetActive(_amount > 0); }

    FIELDS_OF(BITViewer, Icon, IconShadow, Text)

private:
    float _amount = 0;
};

}  // namespace Diza
