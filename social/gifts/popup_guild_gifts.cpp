#include "social/gifts/popup_guild_gifts.h"

#include "core/util/localize.h"
#include "events/chat_events.h"
#include "events/player_events.h"
#include "social/alliance/guild_provider.h"
#include "social/gifts/popup_request_donation.h"
#include "social/gifts/social_gift_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/scroll_rect_snap.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/timer.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 20, FOOT = 40, REQUEST_HEIGHT = 110;

}  // namespace

void PopupGuildGifts::Open() { PopupManager::Instance().Show(POPUP_ID); }

void PopupGuildGifts::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_noGiftHint", _noGiftHint);
  fields("_scrollRect", _scrollRect);
  fields("_moreButton", _moreButton);
  fields("_requestButton", _requestButton);
  fields("_closeButton", _closeButton);
}

void PopupGuildGifts::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton);
  Engine::RectTransform& list = Engine::RectOf(*_scrollRect);
  list.Stretch();
  list.SetOffsetMin({MARGIN, FOOT + REQUEST_HEIGHT + GAP});
  list.SetOffsetMax({-MARGIN, -HEAD_BOTTOM - GAP});
  _scrollRect->ScrollsHorizontally = false;
  PlaceFromTop(*_noGiftHint, MARGIN + 60, 500, {GiftRow::WIDTH - 120, 240});
  _noGiftHint->Alignment = Engine::TextAlignment::Centre;
  PlacePart(*_requestButton, {190, FOOT, 700, REQUEST_HEIGHT});
  Engine::SceneObject& overList = Owner().AddChild("OverList");
  Engine::RectOf(overList).Stretch();
  _moreButton->Owner().SetParent(&overList, Engine::KeepPlace::Local);
  PlacePart(*_moreButton, {540 - 200, FOOT + REQUEST_HEIGHT + 2 * GAP, 400, 76});
}

void PopupGuildGifts::OnCreated() { _container = BeginAtTop(*_scrollRect); }

void PopupGuildGifts::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_GIFTS"));
  _noGiftHint->SetText(Localize("IDS_GIFTS_NONE"));
  CloseOnClick(_closeButton);
  SetLabel(*_moreButton, Localize("IDS_GIFTS_MORE"));
  _listeners.Add(_moreButton->Clicked, [this] {
    if (const GiftRow* const row = FirstBelowView()) Start(GlideIntoView(Engine::RectOf(*row)));
  });
  _listeners.Add(_requestButton->Clicked, this, &PopupGuildGifts::Request);
  _listeners.Add(_requestButton->NotInteractableOnClick, [] {
    ToasterNotificationCenter::Instance().Post(SocialGiftManager::WhatCanBeAsked().Reason);
  });
  _listeners.Add(EventDelegate::ReadGuildGiftEvent, this, &PopupGuildGifts::ShowGifts);
  SocialGiftManager::Instance().Refresh();
  ShowGifts();
}

// All that his gifts have brought. Where he came from the chat, which covers his level, he sees it when he leaves that.
void PopupGuildGifts::OnDisabled() {
  if (PopupManager::IsValid() && !PopupManager::Instance().IsPopupOpen())
    EventDelegate::OnStartCollectExp({});
}

void PopupGuildGifts::OnFrame() {
  _moreButton->Owner().SetActive(FirstBelowView() != nullptr);
  _untilRefresh -= GetWorld().Clock.UnscaledDelta();
  if (_untilRefresh > 0) return;
  _untilRefresh = 1;
  ShowRequestButton();
}

// None when all are seen, or at least half of each.
GiftRow* PopupGuildGifts::FirstBelowView() const {
  const float end = _scrollRect->Content->AnchoredPosition().Y + _scrollRect->Viewport().Height();
  const auto row =
      static_cast<size_t>(std::max((end - GiftRow::HEIGHT / 2) / (GiftRow::HEIGHT + GAP) + 1, 0.0f));
  return row < _rows.Count() ? &_rows[row] : nullptr;
}

void PopupGuildGifts::ShowGifts() {
  // He was removed from the alliance, or it has ended.
  if (!GuildProvider::Instance().HasGuild()) return ClosePopup();
  float top = 0;
  _rows.Show(SocialGiftManager::Instance().Gifts(), [&](GiftRow& row, const auto& gift) {
    PlaceFromTop(row, 0, top, {GiftRow::WIDTH, GiftRow::HEIGHT});
    top += GiftRow::HEIGHT + GAP;
    row.Show(gift);
  });
  _scrollRect->Content->SetSizeDelta({0, top});
  _noGiftHint->Owner().SetActive(_rows.Count() == 0);
  SocialGiftManager::Instance().MarkSeen();
  ShowRequestButton();
}

void PopupGuildGifts::ShowRequestButton() {
  const SocialGiftManager::Offer offer = SocialGiftManager::WhatCanBeAsked();
  const bool canAsk = offer.Type != SocialGiftType::Invalid;
  _requestButton->SetInteractable(canAsk);
  const std::string time = Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(offer.Wait));
  SetLabel(*_requestButton, !canAsk ? Localize("IDS_GIFT_REQUEST_WAIT", {time})
                            : offer.Type == SocialGiftType::WeeklyGift ? Localize("IDS_GIFT_REQUEST_WEEKLY")
                                                                       : Localize("IDS_GIFT_REQUEST"));
}

void PopupGuildGifts::Request() { PopupRequestDonation::Open(SocialGiftManager::WhatCanBeAsked().Type); }

}  // namespace Zal
