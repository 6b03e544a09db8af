#include "social/gifts/weekly_gift_banner.h"

#include "core/util/localize.h"
#include "session/player/player_save.h"
#include "social/gifts/popup_request_donation.h"
#include "social/gifts/social_gift_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

bool WeeklyGiftBanner::IsThere() {
  return PlayerSave::Instance().Has<DonationSave>() &&
         SocialGiftManager::WhatCanBeAsked().Type == SocialGiftType::WeeklyGift;
}

void WeeklyGiftBanner::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_name", _name);
  fields("_hint", _hint);
}

void WeeklyGiftBanner::ArrangeTemplate() {
  constexpr float MARGIN = 24, HALF = SIZE.X / 2 - MARGIN;
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_surface, Engine::Hex(0x9A6A1E));
  PlacePart(*_surface, {0, 0, SIZE.X, SIZE.Y});
  StyleLabel(*_name, 38, Engine::TextAlignment::Left);
  PlacePart(*_name, {MARGIN, 22, HALF, 52});
  StyleLabel(*_hint, 32, Engine::TextAlignment::Right);
  PlacePart(*_hint, {MARGIN + HALF, 22, HALF, 52});
}

void WeeklyGiftBanner::OnEnabled() {
  _surface->IsRaycastTarget = true;
  _name->SetText(Localize("IDS_DNA_OF_THE_WEEK"));
  _hint->SetText(Localize("IDS_GIFT_REQUEST_WEEKLY"));
}

void WeeklyGiftBanner::OnPointerClick(const Engine::PointerEvent&) {
  if (IsThere()) PopupRequestDonation::Open(SocialGiftType::WeeklyGift);
}

}  // namespace Zal
