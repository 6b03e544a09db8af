// The centre with the player's mails and the game's news. Buttons raise EventDelegate::ClickMailNewsButton, which
// opens and closes it; OpenMailNewsCenter opens it on the tab that stands under TAB in its arguments.
#pragma once
#include "core/singleton/component_singleton.h"
#include "features/mailbox/mailbox_view.h"
#include "features/news/news_list_view.h"
#include "features/news/news_pages.h"
#include "ui/popups/popup.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class MailNewsNavigation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "MailNewsCenter";
  static constexpr Key<PlayerInfoTab> TAB = "TabMailNews";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnSelected(PlayerInfoTab tab);

  Ref<Text> _title;
  Ref<Engine::Toggle> _mailTab, _newsTab;
  Ref<TabGroup<PlayerInfoTab>> _tabs;
  Ref<MailboxView> _mailbox;
  Ref<NewsListView> _news;
  Ref<NewsCenterStaticLinks> _newsPages;
  Ref<CallToActionNotification> _newsBadge;
  Ref<Button> _closeButton;
  PlayerInfoTab _reported = PlayerInfoTab::None;
};

// Opens and closes it.
class MailNewsDisplay : public ComponentSingleton<MailNewsDisplay> {
 private:
  void OnEnabled() override;
  static void ToggleDisplay(PlayerInfoTab forcedTab);
};

}  // namespace Zal
