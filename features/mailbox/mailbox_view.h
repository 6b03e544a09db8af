// The list of mails, and what happens when the player taps one: he collects what it brings, or opens where it
// leads. With that he is done with it: it goes, and those below move up.
#pragma once
#include "core/params/parameters.h"
#include "engine/interface/recycling_list.h"
#include "engine/tasks/task.h"
#include "features/mailbox/mail_item_view.h"

namespace Zal {

class MailboxView : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  using Item = Engine::Ptr<MailboxItemData>;

  void OnEnabled() override;
  void OnDisabled() override;
  void UpdateMailbox();

  void OnClicked(const Item& item);
  void Collect(const Item& item);
  void Connect(const Item& item);
  // An advertisement, for which he gets something.
  Engine::Task<> Watch(Item item);
  // None, or a popup that says why the player has no room for what the mail brings.
  static std::string_view OverflowPopupFor(const MailboxItemData& item,
                                           const Engine::Ptr<Parameters>& parameters);
  void OpenLink(const Item& item);

  // The player is done with the mail.
  void Finish(const Item& item);
  // The mail at this place of the list, and those below it move up.
  Engine::Routine SlideOut(int32_t place, std::function<void()> whenDone);

  Engine::Ref<Engine::RecyclingList> _mails;
  Engine::Ref<Engine::Text> _emptyText;
  float _duration = 0.3f;

  std::vector<Item> _shown;
  bool _isSliding = false;
};

}  // namespace Zal
