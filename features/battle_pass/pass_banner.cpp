#include "features/battle_pass/pass_banner.h"

#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 860, HEIGHT = 270, BAR = 64, TREASURE = 190;
constexpr float MIDDLE = BAR / 2;  // of what stands over the bar

// The first one that he doesn't have yet. The paid track's are shown to everybody.
std::optional<std::pair<int32_t, Ptr<RewardData>>> FindTreasure(const BattlePassEvent& season,
                                                                const BattlePassSave& save) {
  for (int32_t step = 0; step < save.CountReachableSteps(season); step++) {
    for (const PassTrack track : {PassTrack::Paid, PassTrack::Free}) {
      const auto given = season.GetSteps()[size_t(step)]->GetRewardSafe(int32_t(track));
      const auto reward = season.GetReward(step, int32_t(track));
      if (given && given->HighValue && reward && !save.HasCollected(step, track) &&
          !given->ContainsAllOwnedCollectibles())
        return std::pair(step, reward);
    }
  }
  return std::nullopt;
}

}  // namespace

void PassBanner::Describe(Engine::Fields& fields) {
  fields("_themeImage", _themeImage);
  fields("_light", _light);
  fields("_treasure", _treasure);
  fields("_treasureText", _treasureText);
  fields("_progress", _progress);
}

void PassBanner::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  Owner().Add<Engine::Mask>();  // rays end with it
  _themeImage->FitWidth(WIDTH, (HEIGHT - BAR) / WIDTH);
  PutPart(_themeImage->Owner(), {0, MIDDLE}, {WIDTH, HEIGHT - BAR});
  _themeImage->Owner().Get<Engine::Image>()->Colour = Engine::Hex(0x6F84A0);  // the treasure shines before it
  PutPart(_light->Owner(), {-WIDTH / 2 + 130, MIDDLE}, {TREASURE + 230, TREASURE + 230});
  _light->Colour = Engine::Hex(0xFFC94D);
  PutPart(_treasure->Owner(), {-WIDTH / 2 + 130, MIDDLE}, {TREASURE, TREASURE});
  PutPart(_treasureText->Owner(), {110, MIDDLE}, {520, 70});
  StyleLabel(*_treasureText, 42, Engine::TextAlignment::Centre);
  PutPart(_progress->Owner(), {0, (BAR - HEIGHT) / 2}, {WIDTH, BAR});
}

void PassBanner::Show(const BattlePassEvent& season, const BattlePassSave& save) {
  if (std::exchange(_shownPicture, season.ThemeImageCDNPath) != season.ThemeImageCDNPath)
    _themeImage->ShowPicture(season.ThemeImageCDNPath);
  const auto treasure = FindTreasure(season, save);
  for (Engine::SceneObject* const part : {&_light->Owner(), &_treasure->Owner(), &_treasureText->Owner()})
    part->SetActive(treasure.has_value());
  const auto step = treasure ? std::optional(treasure->first) : std::nullopt;
  if (std::exchange(_step, step) == step || !treasure) return;
  _treasure->LoadRewardPreviewImage(treasure->second, IconStyle::NoBackground);
  _treasureText->SetText(Localize("IDS_PASS_SHORTCUT_PRECIOUS", {treasure->first + 1}));
}

void PassBanner::OnPointerClick(const Engine::PointerEvent&) {
  if (_step) Tapped.Raise(*_step);
}

}  // namespace Zal
