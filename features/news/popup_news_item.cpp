#include "features/news/popup_news_item.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/layout_element.h"
#include "events/live_event_events.h"
#include "events/reward_events.h"
#include "features/news/block_views.h"
#include "features/news/news_center.h"
#include "features/news/news_links.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupNewsItem::Open(const NewsList& news, int32_t index) {
  if (index < 0 || size_t(index) >= news.size()) {
    return LogWrapper::LogError(
        Orvex::Format("There are no news to show at this index: {0}, Size: {1}", index, news.size()));
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(EVENT_LIST, news);
  parameters->addParam(INDEX, index);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupNewsItem::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_dateText", _dateText);
  fields("_banner", _banner);
  fields("_blocks", _blocks);
  fields("_topButton", _topButton);
  fields("_previousButton", _previousButton);
  fields("_nextButton", _nextButton);
  fields("_closeButton", _closeButton);
}

void PopupNewsItem::ArrangeTemplate() {
  _banner->FitWidth(NEWS_WIDTH);
  MakeColumn(*_blocks);
  _blocks->Add<Engine::LayoutElement>().PreferredWidth = NEWS_WIDTH;
}

void PopupNewsItem::OnEnabled() {
  Popup::OnEnabled();
  SetLabel(*_previousButton, Localize("IDS_NEWS_PREVIOUS"));
  SetLabel(*_nextButton, Localize("IDS_NEWS_NEXT"));
  SetLabel(*_topButton, Localize("IDS_NEWS_TOP"));
  CloseOnClick(_closeButton);
  _listeners.Add(EventDelegate::CloseMailNewsCenter, [this] { ClosePopup(); });
  _listeners.Add(_previousButton->Clicked, [this] { TurnTo(_index - 1); });
  _listeners.Add(_nextButton->Clicked, [this] { TurnTo(_index + 1); });
  _listeners.Add(_topButton->Clicked, [this] {
    if (const auto body = Owner().GetBelow<Engine::DialogBody>()) body->SetVerticalPosition(1);
  });
}

void PopupNewsItem::SetPopupParameters(const Parameters& parameters) {
  _news = parameters.getParam(EVENT_LIST);
  Show(parameters.getParam(INDEX));
}

void PopupNewsItem::Show(int32_t index) {
  _index = index;
  _current = _news[size_t(index)];
  _previousButton->SetInteractable(index > 0);
  _nextButton->SetInteractable(size_t(index) + 1 < _news.size());
  _title->SetText(_current->GetTitle());
  _dateText->SetText(_current->GetDate());
  _banner->ShowPicture(_current->BannerImageCDNPath);
  ShowBlocks(*_blocks, _current->GetBlocks());
  if (const auto body = Owner().GetBelow<Engine::DialogBody>()) body->SetVerticalPosition(1);
  NewsCenter::Instance().MarkAsRead(*_current);
  EventDelegate::FireNewsEventRead(index);
  ReportNews(*_current, "view_details");
}

void PopupNewsItem::TurnTo(int32_t index) {
  Show(index);
  if (_page) _page->Alpha = 0;
}

// Over the upper edge, so that the other buttons stay where they are.
void PopupNewsItem::OnFirstFrame() {
  const auto body = Owner().GetBelow<Engine::DialogBody>();
  if (!body) return;
  _page = body->Owner().Add<Engine::CanvasGroup>();
  _topButton->Owner().SetParent(&body->Owner(), Engine::KeepPlace::Local);
  Engine::RectTransform& place = Engine::RectOf(*_topButton);
  place.SetAnchors({0.5f, 1}, {0.5f, 1});
  place.SetPivot({0.5f, 1});
  place.SetAnchoredPosition({0, 0});
  place.SetSize({340, 84});
}

// The way back to the top is offered where it is long.
void PopupNewsItem::OnFrame() {
  constexpr float SECONDS_TO_FADE = 0.3f;
  if (_page) _page->Alpha = std::min(_page->Alpha + GetWorld().Clock.Delta() / SECONDS_TO_FADE, 1.0f);
  const auto body = Owner().GetBelow<Engine::DialogBody>();
  const bool isFar = body && body->Content->AnchoredPosition().Y > 400;
  if (_topButton->Owner().IsActive() != isFar) _topButton->Owner().SetActive(isFar);
}

}  // namespace Zal
