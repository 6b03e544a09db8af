#include "ui/battle_tab/arena_panel.h"

#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/day_night_arena.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/arenas/arena_info_unlock_controller.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void ArenaPanel::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_arenaIcon", _arenaIcon);
  fields("_arenaName", _arenaName);
  fields("_trophies", _trophies);
  fields("_infoButton", _infoButton);
}

void ArenaPanel::ArrangeTemplate() {
  constexpr float MARGIN = 20, PICTURE = HEIGHT - 2 * MARGIN, LEFT = PICTURE + 3 * MARGIN, BUTTON = 96;
  MakeSurface(*_plate, Engine::Hex(0x33475F));
  PlacePart(*_arenaIcon, {MARGIN, MARGIN, PICTURE, PICTURE});
  PlacePart(*_arenaName, {LEFT, 96, WIDTH - LEFT - BUTTON - 2 * MARGIN, 64});
  PlacePart(*_trophies, {LEFT, 24, WIDTH - LEFT - BUTTON - 2 * MARGIN, 64});
  PlacePart(*_infoButton, {WIDTH - MARGIN - BUTTON, (HEIGHT - BUTTON) / 2, BUTTON, BUTTON});
  StyleLabel(*_arenaName, 52, Engine::TextAlignment::Left);
  StyleLabel(*_trophies, 40, Engine::TextAlignment::Left);
}

void ArenaPanel::OnEnabled() {
  const auto refresh = [this](const auto&...) { Show(_isBrawl); };
  _listeners.Add(EventDelegate::PlayerTrophiesChangedEvent, refresh);
  _listeners.Add(EventDelegate::TournamentLoaded, refresh);
  _listeners.Add(EventDelegate::TournamentSubscribed, refresh);
  _listeners.Add(_infoButton->Clicked,
                 [] { GameStateController::GoToArenaInfo(ArenaUnlockFlow::IsNeeded()); });
  Show(_isBrawl);
}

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
  const auto show = [this](const auto& arena, const std::string& name) {
    _arenaName->SetText(Localize(name));
    _arenaIcon->LoadImageFromBundle(arena.GetArenaIcon());
  };
  if (const auto brawl = _isBrawl ? data.GetBrawlArenaData() : nullptr) {
    show(*brawl, brawl->GetLocalizedArenaName());
  } else if (const auto arena = data.GetMyAccountCurrentArenaData()) {
    show(*arena, arena->LocalizedKeyName);
  }
}

}  // namespace Zal
