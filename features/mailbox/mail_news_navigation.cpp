#include "features/mailbox/mail_news_navigation.h"

#include "analytics/hub/analytics_utilities.h"
#include "core/util/localize.h"
#include "events/analytics_events.h"
#include "events/live_event_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "features/news/news_center.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

constexpr const char* BLOCKER_ID = "MailNewsNavigation is active";

void ReportClick(PlayerInfoTab tab) {
  const bool isMail = tab == PlayerInfoTab::Mail;
  const int32_t waiting = CallToActionHelper::GetUnreadCount(isMail ? CallToActionId::MessageCenter
                                                                    : CallToActionId::NewsCenter2);
  EventDelegate::FireButtonClick(isMail
                                     ? Engine::New<ButtonClickParameters>("MailTab", "mail", waiting)
                                     : Engine::New<ButtonClickParameters>("NewsTab", "news_center", waiting));
}

// Mails come first, since they may bring something.
PlayerInfoTab WhatWaits() {
  const bool hasNews = NewsCenter::IsValid() && !NewsCenter::Instance().GetNews().empty();
  return CallToActionHelper::HasUnread(CallToActionId::MessageCenter) || !hasNews
             ? PlayerInfoTab::Mail
             : PlayerInfoTab::NewsCenter2;
}

}  // namespace

void MailNewsNavigation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_mailTab", _mailTab);
  fields("_newsTab", _newsTab);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_mailbox", _mailbox);
  fields("_news", _news);
  fields("_newsPages", _newsPages);
  fields("_newsBadge", _newsBadge);
  fields("_closeButton", _closeButton);
}

namespace {

void ReportNews(const std::string& action) {
  const std::string none = "na";
  const EventDelegate::Properties report = {{"action", action},          {"news_item_name", none},
                                            {"news_id", none},           {"news_type", none},
                                            {"deep_link_context", none}, {"hyperlink_url", none}};
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::NewsCenterEvent, report);
  EventDelegate::FireNewsCenterEvent(report);
}

}  // namespace

void MailNewsNavigation::ArrangeTemplate() {
  _tabs->AddTab(PlayerInfoTab::Mail, *_mailTab, _mailbox->Owner());
  _tabs->AddTab(PlayerInfoTab::NewsCenter2, *_newsTab, _news->Owner());
  _newsBadge->PutOn(*_newsTab, {CallToActionId::NewsCenter2});
}

void MailNewsNavigation::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_MAIL_NEWS_TITLE"));
  SetLabel(*_mailTab, Localize("IDS_MAIL_TAB"));
  SetLabel(*_newsTab, Localize("IDS_NEWS_TAB"));
  CloseOnClick(_closeButton);
  _listeners.Add(_tabs->Selected, this, &MailNewsNavigation::OnSelected);
  _listeners.Add(EventDelegate::CloseMailNewsCenter, [this] { ClosePopup(); });
  _listeners.Add(EventDelegate::ScrollShop, [this](ShopCategory) { ClosePopup(); });
  ReportNews("open");
  EventDelegate::OnClosePlayerInfo();
  EventDelegate::FireCloseInventoryPopup();
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
}

void MailNewsNavigation::OnDisabled() {
  _reported = PlayerInfoTab::None;
  ReportNews("close");
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
}

void MailNewsNavigation::SetPopupParameters(const Parameters& parameters) {
  const auto tab = parameters.getParam(TAB);
  _tabs->Select(tab);
  OnSelected(tab);
}

// He has seen what the badges stand for.
void MailNewsNavigation::OnSelected(PlayerInfoTab tab) {
  if (std::exchange(_reported, tab) != tab) ReportClick(tab);
  Navigation_Persistent_Datas::Instance().MailNewsTabToOpen = tab;
  _newsPages->Owner().SetActive(tab == PlayerInfoTab::NewsCenter2 && NewsCenterStaticLinks::HasPages());
  if (tab == PlayerInfoTab::Mail) CallToActionHelper::ClearCategory(CallToActionId::MessageCenter);
  if (tab == PlayerInfoTab::NewsCenter2) NewsCenter::TellThatHeLooks();
}

void MailNewsDisplay::OnEnabled() {
  _listeners.Add(EventDelegate::ClickMailNewsButton, [](PlayerInfoTab tab) { ToggleDisplay(tab); });
  _listeners.Add(EventDelegate::OpenMailNewsCenter, [](const Engine::Ptr<Parameters>& parameters) {
    PopupManager::Instance().Show(MailNewsNavigation::POPUP_ID, parameters);
  });
}

void MailNewsDisplay::ToggleDisplay(PlayerInfoTab forcedTab) {
  if (PopupManager::Instance().IsPopupOpen(MailNewsNavigation::POPUP_ID))
    return EventDelegate::OnCloseMailNewsCenter();
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(MailNewsNavigation::TAB, forcedTab == PlayerInfoTab::None ? WhatWaits() : forcedTab);
  EventDelegate::OnOpenMailNewsCenter(parameters);
}

}  // namespace Zal
