#include "ui/battle/choices/battle_bottom_bar_controller.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/battle_choice_events.h"
#include "events/game_state_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_TO_FADE = 0.3f;
constexpr float GROUND = -20, PROMPT = 250;

}  // namespace

void BattleBottomBarController::Describe(Engine::Fields& fields) {
  fields("_look", _look, Engine::OnSameObject{});
  fields("_ground", _ground);
  fields("_prompt", _prompt);
  fields("_swapPanel", _swapPanel);
  fields("_abilities", _abilities);
  fields("_confirmTurn", _confirmTurn);
  fields("_deathBanner", _deathBanner);
}

void BattleBottomBarController::ArrangeTemplate() {
  Place(*this, {0.5f, 0}, {0, HEIGHT / 2}, {1080, HEIGHT});
  GatherInPlace(*this, {1080, HEIGHT});
  PlaceSurface(*_ground, {0, GROUND}, {1120, HEIGHT}, Hex(0x1C3557, 0.95f));
  PlaceLabel(*_prompt, {0, PROMPT}, {1040, 60}, 40);
  PutPart(_swapPanel->Owner(), {0, 96}, {1060, CardSlot::HEIGHT});
  PutPart(_abilities->Owner(), {0, -160}, {1060, AbilitySlotController::HEIGHT});
  PutPart(_confirmTurn->Owner(), {0, 360}, {520, 110});
  PlaceLabel(*_deathBanner, {0, -40}, {1000, 320}, 56);
  _look->Alpha = 0;  // until the first choice
  _look->BlocksRaycasts = false;
}

void BattleBottomBarController::OnEnabled() {
  if (!_look->BlocksRaycasts) _look->Alpha = 0;  // while an arrival was seen
  if (!MatchController::IsValid()) return;
  // Of the team modes, only a brawl has places to change.
  const GameModeSettings& settings = MatchController::Instance().Settings;
  if (settings.IsReplay) return Owner().SetActive(false);
  const bool hasCards = !settings.IsTeamMode() || settings.GameMode == GameMode::Brawl;
  _swapPanel->Owner().SetActive(hasCards);
  const float lower = hasCards ? 0 : CardSlot::HEIGHT + 16;
  RectOf(*_ground).SetAnchoredY(GROUND - lower);
  RectOf(*_prompt).SetAnchoredY(PROMPT - lower);
}

void BattleBottomBarController::Show() {
  _look->Alpha = 1;
  _look->BlocksRaycasts = true;
}

void BattleBottomBarController::Hide() { _look->BlocksRaycasts = false; }

void BattleBottomBarController::OnFrame() {
  if (!_look->BlocksRaycasts)
    _look->Alpha = std::max(_look->Alpha - GetWorld().Clock.Delta() / SECONDS_TO_FADE, 0.0f);
}

void BattleBottomBarController::ShowDeathBanner(bool isShown) {
  _deathBanner->SetText(isShown ? "<size=160%><sprite=Death></size>\n" + Localize("IDS_BATTLE_OUT") +
                                      "\n<size=70%>" + Localize("IDS_BATTLE_OUT_WAITING") + "</size>"
                                : "");
}

void BattleBottomBarController::UpdateViewMode(BottomHudViewMode mode) {
  _swapPanel->UpdateViewMode(mode);
  if (mode == std::exchange(_viewMode, mode)) return;
  const bool canGoBack = mode == BottomHudViewMode::CardSelection;
  _openSelection = canGoBack ? OpenPanel(&EventDelegate::FireCloseCardSelection) : OpenPanel();
  EventDelegate::FireBottomHudViewModeChanged(mode);
}

}  // namespace Zal
