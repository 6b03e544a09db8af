// A row of the mailbox: what a mail says and brings, how long it stays, and a button.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "features/mailbox/mailbox_item.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class MailItemView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const Engine::Ptr<MailboxItemData>& item);
  const Engine::Ptr<MailboxItemData>& Item() const { return _item; }
  Engine::Button& CollectButton() const { return *_collectButton; }

 private:
  void ShowIcon();

  Engine::Ref<RewardPreviewLoader> _icon;
  Engine::Ref<Engine::Text> _mailTitle, _description;
  Engine::Ref<Timer> _expirationText;
  Engine::Ref<Engine::SceneObject> _newDot;
  Engine::Ref<Engine::Button> _collectButton;
  Engine::Ptr<MailboxItemData> _item;
};

}  // namespace Zal
