#include "ui/widgets/badges/banner_call_to_action_notification.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"

namespace Zal {

void BannerCallToActionNotification::Words::Describe(Engine::Fields& fields) {
  fields("Key", Key);
  fields("LocId", LocId);
}

void BannerCallToActionNotification::Describe(Engine::Fields& fields) {
  CallToActionNotification::Describe(fields);
  fields("_timer", Timer, Engine::LeftEmpty{});
  fields("_banner", _banner);
  fields("_bannerText", _bannerText);
  fields("_words", _words);
  fields("_bannerLevel", BannerLevel);
}

// Over the badge, as wide as its words.
void BannerCallToActionNotification::ArrangeTemplate() {
  CallToActionNotification::ArrangeTemplate();
  constexpr Engine::Colour UPPER{1, 0.72f, 0.25f, 1}, LOWER{0.9f, 0.45f, 0.1f, 1};
  _banner->Corners = {UPPER, UPPER, LOWER, LOWER};
  _bannerText->Owner().SetParent(&_banner->Owner(), Engine::KeepPlace::Local);
  _bannerText->FontSize = 28;
  _bannerText->Wraps = false;
  auto& fitter = _banner->Owner().Add<Engine::SizeFitter>();
  fitter.HorizontalFit = Engine::Fit::PreferredSize;
  auto& row = _banner->Owner().Add<Engine::HorizontalLayoutGroup>();
  row.Padding = {18, 18, 8, 8};
  row.ControlsChildWidth = row.ControlsChildHeight = true;
  _banner->Rect().SetAnchors({0.5f, 1}, {0.5f, 1});
  _banner->Rect().SetAnchoredPosition({0, 8});
}

void BannerCallToActionNotification::AddBanner(std::string key, std::string locId) {
  _words.push_back({std::move(key), std::move(locId)});
}

void BannerCallToActionNotification::TakeBannerIn(bool isTakenIn) {
  if (std::exchange(_isTakenIn, isTakenIn) != isTakenIn) Refresh();
}

std::string BannerCallToActionNotification::TextOfBanner() const {
  const auto special = std::ranges::find_if(
      ActiveList(), [this](const Action& action) { return action->Level == BannerLevel; });
  if (special == ActiveList().end()) return "";
  const auto words = std::ranges::find(_words, (*special)->Key, &Words::Key);
  return words == _words.end() ? (*special)->Message : Localize(words->LocId);
}

void BannerCallToActionNotification::Refresh() {
  CallToActionNotification::Refresh();
  const std::string words = !_isTakenIn && GetLevelState() == BannerLevel ? TextOfBanner() : "";
  const bool isSpecial = !words.empty();
  _banner->Owner().SetActive(isSpecial);
  _bannerText->SetText(words);
  SetDotVisible(!isSpecial);
  if (!Timer) return;
  Timer->SetSpecialOfferState(isSpecial);
  Timer->ForceUpdate();
  if (Timer->IsActive && !isSpecial) SetVisible(false);
}

}  // namespace Zal
