#include "features/news/news_list_view.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/live_event_events.h"
#include "features/live_events/live_events.h"
#include "features/news/block_views.h"
#include "features/news/news_center.h"
#include "features/news/popup_news_item.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/cdn_texture_pool.h"

namespace Zal {

// --- A row

void NewsRow::Describe(Fields& fields) {
  fields("_picture", _picture);
  fields("_newsTitle", _newsTitle);
  fields("_newsDescription", _newsDescription);
  fields("_newsDate", _newsDate);
  fields("_bannerText", _bannerText);
  fields("_newDot", _newDot);
  fields("_readButton", _readButton);
}

void NewsRow::ArrangeTemplate() {
  constexpr float PICTURE = 200, MARGIN = 20, TEXTS = PICTURE + 2 * MARGIN, BUTTON = 190;
  constexpr float WIDTH = NEWS_WIDTH - TEXTS - MARGIN, BESIDE_BUTTON = WIDTH - BUTTON - MARGIN;
  Owner().Add<Engine::LayoutElement>().PreferredHeight = 300;
  PlaceFromTop(*_picture, MARGIN, 50, {PICTURE, PICTURE});
  PlaceFromTop(*_newsTitle, TEXTS, 14, {WIDTH - MARGIN, 54});
  PlaceFromTop(*_newsDescription, TEXTS, 72, {BESIDE_BUTTON, 126});
  PlaceFromTop(*_newsDate, TEXTS, 202, {BESIDE_BUTTON, 40});
  PlaceFromTop(*_bannerText, TEXTS, 244, {WIDTH, 42});
  PlaceFromTop(*_readButton, TEXTS + BESIDE_BUTTON + MARGIN, 100, {BUTTON, 96});
  for (const auto& text : {_newsTitle, _newsDescription, _newsDate, _bannerText->Text})
    text->Alignment = Engine::TextAlignment::Left;
  _newsDescription->FontSize = 32;
  _newsDate->FontSize = _bannerText->Text->FontSize = 30;
  _bannerText->Text->Colour = Engine::Hex(0xFFC94D);
}

void NewsRow::OnDisabled() {
  if (_shown) EventDelegate::FireNewsEventEnd(_index);
}

void NewsRow::Show(const Ptr<NewsCenterBaseEvent>& news, int32_t index) {
  _shown = news;
  _index = index;
  CdnTexturePool::Show(*_picture, news->PreviewImageCDNPath);
  _newsTitle->SetText(news->GetTitle());
  _newsDescription->SetText(news->GetShortDescription());
  _newsDate->SetText(news->GetDate());
  SetLabel(*_readButton, Localize("IDS_NEWS_READ"));
  ShowBanner(*news);
  RefreshState();
}

void NewsRow::RefreshState() {
  const bool isNew = _shown && !_shown->TrackingId.empty() && !_shown->IsNewsRead();
  _newsTitle->IsBold = isNew;
  _newDot->SetActive(isNew);
}

// A text comes before the time that is left.
void NewsRow::ShowBanner(const NewsCenterBaseEvent& news) {
  const std::optional<Orvex::TimeSpan> left = news.Actual.EndIn();
  const bool hasTime = !news.ShowBanner && news.ShowTimer && left && left->Ticks > 0;
  _bannerText->StopTimer();
  _bannerText->Owner().SetActive(news.ShowBanner || hasTime);
  if (hasTime) {
    _bannerText->SetPreTextLocId(news.TimerPreTextID);
    _bannerText->NetTimer.SetEndIn(int64_t(left->TotalSeconds()), TimeUnit::Second);
    _bannerText->StartTimer();
  } else if (news.ShowBanner) {
    _bannerText->Text->SetText(news.BannerText ? news.BannerText->GetText() : "");
  }
}

// --- All of them

void NewsListView::Describe(Fields& fields) {
  fields("_news", _news);
  fields("_emptyText", _emptyText);
}

void NewsListView::OnEnabled() {
  _emptyText->SetText(Localize("IDS_NEWS_EMPTY"));
  LiveEvents<NewsCenterBaseEvent>::Follow(_listeners, [this] { Refresh(); });
  // It stays where it is until he comes back.
  _listeners.Add(EventDelegate::NewsEventRead, [this](int32_t) {
    for (Engine::SceneObject* const cell : _news->Cells()) cell->Get<NewsRow>()->RefreshState();
  });
  Refresh();
  _news->Initialise(*this);
}

void NewsListView::Refresh() {
  _shown = NewsCenter::Instance().GetNews();
  _emptyText->Owner().SetActive(_shown.empty());
  _news->Owner().SetActive(!_shown.empty());
  _news->ReloadInPlace();
}

void NewsListView::SetCell(Engine::SceneObject& cell, int32_t index) {
  NewsRow& row = *cell.Get<NewsRow>();
  row.Show(_shown[index], index);
  row.OpenButton().Clicked.Clear();
  row.OpenButton().Clicked.Add([this, index] { PopupNewsItem::Open(_shown, index); });
}

}  // namespace Zal
