#include "ui/battle_tab/arena_panel.h"

#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/day_night_arena.h"
#include "engine/interface/canvas.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/arenas/arena_info_unlock_controller.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44;

}  // namespace

void ArenaPanel::Describe(Engine::Fields& fields) {
  fields("_arenaIcon", _arenaIcon);
  fields("_shade", _shade);
  fields("_arenaName", _arenaName);
  fields("_arenaNumber", _arenaNumber);
  fields("_arenaStars", _arenaStars);
  fields("_trophies", _trophies);
  fields("_infoButton", _infoButton);
}

void ArenaPanel::ArrangeTemplate() {
  constexpr float BUTTON = 96, HORIZON = 0.55f;
  constexpr Engine::Colour NIGHT = Engine::Hex(0x0B182B);
  Owner().Add<Engine::Mask>();
  PlacePart(*_arenaIcon, {0, HEIGHT / 2 - HORIZON * WIDTH, WIDTH, WIDTH});
  PlacePart(*_shade, {0, 0, WIDTH, HEIGHT * 0.7f});
  _shade->Corners = {NIGHT.WithAlpha(0), NIGHT.WithAlpha(0), NIGHT.WithAlpha(0.85f), NIGHT.WithAlpha(0.85f)};
  _shade->IsRaycastTarget = false;
  PlacePart(*_arenaName, {MARGIN, 14, 520, 76});
  PlacePart(*_arenaNumber, {MARGIN, 84, 190, 46});
  PlacePart(*_arenaStars, {MARGIN + 190, 84, ArenaStars::WIDTH, ArenaStars::SIDE});
  StyleLabel(*_arenaNumber, 36, Engine::TextAlignment::Left);
  PlacePart(*_trophies, {MARGIN + 540, 14, WIDTH - 2 * MARGIN - 540, 76});
  PlacePart(*_infoButton, {WIDTH - MARGIN - BUTTON, HEIGHT - 24 - BUTTON, BUTTON, BUTTON});
  StyleLabel(*_arenaName, 58, Engine::TextAlignment::Left);
  StyleLabel(*_trophies, 42, Engine::TextAlignment::Right);
}

void ArenaPanel::OnEnabled() {
  const auto refresh = [this](const auto&...) { Show(_isBrawl); };
  _listeners.Add(EventDelegate::PlayerTrophiesChangedEvent, refresh);
  _listeners.Add(EventDelegate::TournamentLoaded, refresh);
  _listeners.Add(EventDelegate::TournamentSubscribed, refresh);
  _listeners.Add(_infoButton->Clicked, &ArenaPanel::OpenLadder);
  Show(_isBrawl);
}

void ArenaPanel::OpenLadder() { GameStateController::GoToArenaInfo(ArenaUnlockFlow::IsNeeded()); }

void ArenaPanel::Show(bool isBrawl) {
  _isBrawl = isBrawl;
  ShowScore();
  ShowArena();
}

// A season can rank its players by their present trophies. Then this shows their best, and the other way round.
void ArenaPanel::ShowScore() {
  const auto season = TournamentEventManager::Instance().GetCurrentSeasonalTournament();
  PlayerSave& save = PlayerSave::Instance();
  const bool showsTrophies = !season || !season->IsSubscribed() || season->GetSettings().UseHighScoreForRank;
  const int64_t score = showsTrophies ? save.PlayerStatus->Trophies
                                      : save.Get<TournamentSave>().GetPlayerHighScore(season->TrackingId);
  _trophies->SetText(Localize(showsTrophies ? "IDS_CURRENT_SCORE" : "IDS_HIGH_SCORE") +
                     ":  <size=150%><sprite=7></size> <color=#f8d048>" + std::to_string(score));
}

void ArenaPanel::ShowArena() {
  DataManager& data = DataManager::Instance();
  _arenaNumber->SetText("");
  _arenaStars->Owner().SetActive(false);
  const auto show = [this](const auto& arena, const std::string& name) {
    _arenaName->SetText(Localize(name));
    _arenaIcon->LoadImageFromBundle(arena.GetArenaIcon());
  };
  if (const auto brawl = _isBrawl ? data.GetBrawlArenaData() : nullptr) {
    show(*brawl, brawl->GetLocalizedArenaName());
  } else if (const auto arena = data.GetMyAccountCurrentArenaData()) {
    show(*arena, arena->LocalizedKeyName);
    _arenaNumber->SetText(NumberOfArena(*arena));
    _arenaStars->Owner().SetActive(true);
    _arenaStars->Show(arena->StarCount, arena->GetStarIcon());
    // They stand in the middle of their room: the first one follows the number.
    constexpr float GAP = 16;
    const float before =
        float(ArenaStars::MOST - std::min<size_t>(size_t(arena->StarCount), ArenaStars::MOST)) *
        ArenaStars::SIDE / 2;
    PlacePart(*_arenaStars, {MARGIN + _arenaNumber->PreferredSize().X + GAP - before, 84, ArenaStars::WIDTH,
                             ArenaStars::SIDE});
  }
}

}  // namespace Zal
