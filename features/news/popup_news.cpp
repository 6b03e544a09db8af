#include "features/news/popup_news.h"

#include "content/bundles/asset_references.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "engine/scene/template.h"
#include "events/live_event_events.h"
#include "features/news/block_views.h"
#include "features/news/featured_news_action.h"
#include "features/news/featured_news_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

// --- What it tells

void FeatureNewsInterface::Describe(Fields& fields) {
  fields("_picture", _picture);
  fields("_info", _info);
}

void FeatureNewsInterface::ArrangeTemplate() {
  _picture->FitWidth(NEWS_WIDTH);
  _info->Alignment = Engine::TextAlignment::Centre;
}

void FeatureNewsInterface::Setup(const std::string& info, const std::string& imageName) {
  _info->SetText(Localize(info));
  _picture->ShowPicture(imageName);
}

// --- The popup

void PopupNews::OpenPopup(const Ptr<FeaturedNewsEvent>& news) {
  if (news->ContentPrefab.IsEmpty() || news->TrackingId.empty()) {
    LogWrapper::LogError("Cant Open PopupNewsPopup INVALID parameters");
    return EventDelegate::FireFeatureNewsPopupFailed("There is a mandatory parameter missing");
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(EVENT, news);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupNews::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_content", _content);
  fields("_timerText", _timerText);
  fields("_goButton", _goButton);
  fields("_closeButton", _closeButton);
}

void PopupNews::SetPopupParameters(const Parameters& parameters) {
  _news = parameters.getParam(EVENT);
  _title->SetText(Localize(_news->TitleLoc));
  if (const auto content = GetObjectSync(_news->ContentPrefab)) {
    const auto view = Engine::Instantiate(*content, _content.Get()).Get<FeatureNewsInterface>();
    if (view) view->Setup(_news->DescLoc, _news->ImageName);
  }
  ShowTime();
  CloseOnClick(_closeButton);
  SetBackAction([this] { ClosePopup(); });
  _goButton->Owner().SetActive(FeaturedNewsAction::IsThere(*_news));
  SetLabel(*_goButton, Localize(_news->ButtonText.empty() ? "IDS_MAIL_OPEN" : _news->ButtonText));
  _listeners.Add(_goButton->Clicked, this, &PopupNews::GoThere);
  EventDelegate::FirePopupNewsOpenedEvent();
}

// Also counted while it isn't shown.
void PopupNews::ShowTime() {
  const std::optional<Orvex::TimeSpan> left = _news->Actual.EndIn();
  const bool isRunningOut = left && left->Ticks > 0;
  _timerText->Text->Owner().SetActive(isRunningOut && _news->ShowTimer);
  if (!isRunningOut) return;
  const bool isOfExpedition = _news->ButtonAction == ButtonActionType::ExpeditionDrone;
  _timerText->Text->Colour = isOfExpedition ? Engine::Hex(0x6FE3FF) : Engine::Hex(0xFFC94D);
  _timerText->SetPreTextLocId(_news->TimerPreText);
  _timerText->NetTimer.SetEndIn(int64_t(left->TotalSeconds()), TimeUnit::Second);
  _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
  _timerText->StartTimer();
}

void PopupNews::ClosePopup() {
  FeaturedNewsManager::Instance().FeaturedNewsViewed(*_news);
  Popup::ClosePopup();
}

// The other news would lie over the place.
void PopupNews::GoThere() {
  const Ptr<FeaturedNewsEvent> news = _news;
  FeaturedNewsManager::Instance().FeaturedNewsViewed(*news);
  PopupManager::Instance().CloseAllPopup();
  FeaturedNewsAction::Perform(*news);
}

}  // namespace Zal
