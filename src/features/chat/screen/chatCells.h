#pragma once
#include "engine/ui/UILabel.h"
#include "features/chat/service/chatMessages.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

/// One message of the chat. The base class is used for the player's own messages. Each label may be null.
class ChatMessageItemViewBase : public engine::Component, public IUITableViewCell {
public:
    std::string ReuseIdentifier() const override { return "ChatMessageItemViewBase"; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }
    virtual void Initialize(const BaseChatMessage& message);

    FIELDS(headerLabel, timeStampLabel, contentLabel)

protected:
    /// Shows the message if it is of this kind.
    template <class Kind>
    void InitializeAs(const BaseChatMessage& message, std::string_view kindName);

private:
    Ref<engine::UILabel> headerLabel, timeStampLabel, contentLabel;
    Subscription _age;
};

class ChatMessageItemViewOtherPlayer final : public ChatMessageItemViewBase {
public:
    std::string ReuseIdentifier() const override { return "ChatMessageItemViewOtherPlayer"; }

    FIELDS_OF(ChatMessageItemViewBase)
};

class ChatMessageItemViewSystem final : public ChatMessageItemViewBase {
public:
    std::string ReuseIdentifier() const override { return "ChatMessageItemViewSystem"; }
    void Initialize(const BaseChatMessage& message) override;

    FIELDS_OF(ChatMessageItemViewBase)
};

class ChatMessageItemViewAlliance final : public ChatMessageItemViewBase {
public:
    std::string ReuseIdentifier() const override { return "ChatMessageItemViewAlliance"; }
    void Initialize(const BaseChatMessage& message) override;

    FIELDS_OF(ChatMessageItemViewBase)
};

}  // namespace Diza
