#include "ui/arenas/arena_info_screen.h"

#include <algorithm>

#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/arena_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/leaderboards/open_leaderboard.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr size_t MOST_CREATURES = 15;  // of those who live there only; twice as many in all
constexpr float PAGE_HEIGHT = 372, OUT_OF_REACH = 0.72f, UNKNOWN = 0.5f;
constexpr float EDGE = 30, ICON = 190, LEFT = ICON + 2 * EDGE;
constexpr float PICTURES_WIDTH = 740, PICTURES_HEIGHT = 166;  // room for the creatures
constexpr float MARGIN = 28, HEADING_HEIGHT = 375;            // with the player's trophies and rank

Ptr<ITournamentEvent> CurrentSeason() {
  return TournamentEventManager::IsValid() ? TournamentEventManager::Instance().GetCurrentSeasonalTournament()
                                           : nullptr;
}

Ptr<ArenaStaticData> EliteArena() {
  return DataManager::Instance().Data.BattleConfiguration->EliteArena.GetNoWarning();
}

// Only so many have room there, so that the last of them may have more trophies than the arena asks for.
int64_t TrophiesForElite(const ArenaStaticData& elite) {
  const auto season = CurrentSeason();
  if (!season || !LeaderboardProvider::IsValid()) return elite.TrophiesNeeded;
  const int32_t places = DataManager::Instance().Data.BattleConfiguration->EliteArenaPlayerCount;
  int64_t trophies = elite.TrophiesNeeded;
  const auto ranking = LeaderboardProvider::Instance().Get(season->CurrentLeaderboardId);
  for (const auto& [_, entry] : ranking->Scores().TopScores)
    if (entry.Rank == places) trophies = std::max(trophies, entry.Score);
  return trophies;
}

// In his first battles of a season, the player can fall below the arena in which he is.
std::string DescribeFloor(const ArenaStaticData& arena) {
  const bool isPlayers = DataManager::Instance().GetCurrentFloorArenaData().Get() == &arena;
  if (!isPlayers) return Localize("IDS_ARENA_FLOOR");
  const auto season = CurrentSeason();
  if (!season || !season->IsSubscribed()) return Localize("IDS_ARENA_FLOOR_CLOSED");
  const int32_t fought = PlayerSave::Instance().Get<TournamentSave>().GetBattleCount(season->TrackingId);
  const int32_t open = DataManager::Instance().Data.BattleConfiguration->ArenaFloorOpenMatchCount - fought;
  return open > 0 ? Localize("IDS_ARENA_FLOOR_OPEN", {open}) : Localize("IDS_ARENA_FLOOR_CLOSED");
}

}  // namespace

// --- One arena

void ArenaInfoPage::Describe(Engine::Fields& fields) {
  fields("_group", _group, Engine::OnSameObject{});
  fields("_arenaIcon", _arenaIcon);
  fields("_arenaName", _arenaName);
  fields("_requirement", _requirement);
  fields("_hereText", _hereText);
  fields("_stars", _stars);
  fields("_creaturePictures", _creaturePictures, Engine::Count{2 * MOST_CREATURES});
  fields("_bookmarks", _bookmarks, Engine::Count{2 * MOST_CREATURES});
}

void ArenaInfoPage::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = PAGE_HEIGHT;
  constexpr float WIDTH = PICTURES_WIDTH;
  PlacePart(*_arenaIcon, {EDGE, (PAGE_HEIGHT - ICON) / 2, ICON, ICON});
  PlacePart(*_stars, {EDGE + (ICON - ArenaStars::WIDTH) / 2, (PAGE_HEIGHT - ICON) / 2 - ArenaStars::SIDE - 6,
                      ArenaStars::WIDTH, ArenaStars::SIDE});
  PlacePart(*_arenaName, {LEFT, 298, WIDTH, 56});
  PlacePart(*_requirement, {LEFT, 186, WIDTH, 108});
  PlacePart(*_hereText, {LEFT, 298, WIDTH, 56});
  StyleLabel(*_arenaName, 42, Engine::TextAlignment::Left);
  StyleLabel(*_requirement, 30, Engine::TextAlignment::Left);
  StyleLabel(*_hereText, 30, Engine::TextAlignment::Right);
  _arenaIcon->Owner().Add<HoldEventTrigger>();
  for (const auto& picture : _creaturePictures) picture->Owner().Add<HoldEventTrigger>();
}

// In as many rows as let them be largest.
void ArenaInfoPage::PlaceCreatures(size_t count) {
  float step = 0;
  size_t columns = 1;
  for (size_t rows = 1; rows <= std::max<size_t>(count, 1); rows++) {
    const size_t inRow = (count + rows - 1) / rows;
    const float side =
        std::min(PICTURES_HEIGHT / float(rows), PICTURES_WIDTH / float(std::max<size_t>(inRow, 1)));
    if (side > step) {
      step = side;
      columns = std::max<size_t>(inRow, 1);
    }
  }
  const float across = std::min(step * 1.15f, PICTURES_WIDTH / float(columns));
  for (size_t i = 0; i < std::min(count, _creaturePictures.size()); i++) {
    const auto column = float(i % columns), row = float(i / columns + 1);
    PlacePart(*_creaturePictures[i],
              {LEFT + column * across, 16 + PICTURES_HEIGHT - row * step, step * 0.96f, step * 0.96f});
    PlacePart(*_bookmarks[i], {LEFT + column * across, 16 + PICTURES_HEIGHT - (row - 0.64f) * step,
                               step * 0.32f, step * 0.32f});
  }
}

// The rule that sets this arena apart.
void ArenaInfoPage::Explain(const ArenaStaticData& arena) {
  if (&arena == EliteArena().Get()) return ArenaInfoPopUpTrigger::OpenEliteArenaPanel();
  if (arena.CreatureLevelCap > 0) return ArenaInfoPopUpTrigger::OpenLevelCapPanel();
  if (arena.HasFloor) ArenaInfoPopUpTrigger::OpenFloorPanel();
}

void ArenaInfoPage::Show(const ArenaStaticData& arena, const ArenaStaticData* playersArena) {
  const std::string name = Localize(arena.LocalizedKeyName);
  const bool isElite = &arena == EliteArena().Get();
  _arenaName->SetText(isElite ? name : std::to_string(arena.TypeId) + ". " + name);
  _stars->Show(arena.StarCount, arena.GetStarIcon());
  _arenaIcon->LoadImageFromBundle(arena.GetArenaIcon());
  std::string requirement = Localize("IDS_ARENA_TROPHIES_NEEDED",
                                     {isElite ? TrophiesForElite(arena) : int64_t{arena.TrophiesNeeded}});
  if (isElite)
    requirement += "\n" + Localize("IDS_TOP_PLAYERS_DYNAMIC",
                                   {DataManager::Instance().Data.BattleConfiguration->EliteArenaPlayerCount});
  if (arena.CreatureLevelCap > 0) {
    requirement += "\n" + Localize("IDS_CREATURE_MAX_LEVEL_DYNAMIC", {arena.CreatureLevelCap});
  }
  const bool canFallBelow = arena.TrophiesNeeded > 0;
  if (arena.HasFloor && canFallBelow) requirement += "\n" + DescribeFloor(arena);
  _requirement->SetText(requirement);
  const bool isHere = playersArena == &arena;
  _hereText->SetText(isHere ? Localize("IDS_ARENA_HERE") : "");
  // The next one is to be looked forward to.
  const bool isNear = playersArena && arena.TypeId <= playersArena->TypeId + 1;
  _group->Alpha = isNear ? 1 : OUT_OF_REACH;
  ShowCreatures(arena);
}

// Those that live in this arena's incubators only come first. They are a secret until the player has been there.
void ArenaInfoPage::ShowCreatures(const ArenaStaticData& arena) {
  std::vector<DataLink<CreatureStaticData>> creatures = arena.ExclusiveIncubatorUnlockedCreatureIcons;
  creatures.resize(std::min(creatures.size(), MOST_CREATURES));
  for (const auto& link : arena.IncubatorUnlockedCreatureIcons) {
    if (creatures.size() == 2 * MOST_CREATURES) break;
    if (!Engine::Contains(creatures, link.Guid, &DataLink<CreatureStaticData>::Guid))
      creatures.push_back(link);
  }
  const PlayerSave& save = PlayerSave::Instance();
  const size_t secrets = save.PlayerStatus->HighestTrophies < arena.TrophiesNeeded
                             ? std::min(arena.ExclusiveIncubatorUnlockedCreatureIcons.size(), MOST_CREATURES)
                             : 0;
  PlaceCreatures(creatures.size());
  _listeners.Clear();
  _listeners.Add(_arenaIcon->Owner().Get<HoldEventTrigger>()->Tapped, [&arena] { Explain(arena); });
  for (size_t i = 0; i < _creaturePictures.size(); i++) {
    PreviewImageLoader& picture = *_creaturePictures[i];
    const auto species = i < creatures.size() ? creatures[i].GetNoWarning() : nullptr;
    picture.Owner().SetActive(bool(species));
    _bookmarks[i]->Owner().SetActive(species && i >= secrets);
    if (!species) continue;
    picture.Owner().Get<Engine::Image>()->IsRaycastTarget = i >= secrets;
    if (i < secrets) {
      picture.ShowStandIn("question");
      continue;
    }
    picture.ShowCreature(*species);
    picture.SetAlpha(save.IsCreatureDiscovered(*species) ? 1 : UNKNOWN);
    _bookmarks[i]->Show(*species);
    _listeners.Add(picture.Owner().Get<HoldEventTrigger>()->Tapped, [species] {
      EventDelegate::ArenaInfoCreatureSelectedEvent(species);
      CreatureWays::ShowTooltip(species);
    });
  }
  EventDelegate::OnArenaPageLayoutDone();
}

// --- The ladder

void ArenaInfoScreen::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_trophiesText", _trophiesText);
  fields("_infoButton", _infoButton);
  fields("_leaderboardButton", _leaderboardButton);
  fields("_closeButton", _closeButton);
  fields("_arenas", _arenas);
}

void ArenaInfoScreen::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  _arenas->UseCells<ArenaInfoPage>();
  Engine::RectTransform& list = _arenas->Rect();
  list.SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  list.SetOffsetMin({MARGIN, MARGIN});
  list.SetOffsetMax({-MARGIN, -HEADING_HEIGHT});
}

void ArenaInfoScreen::OnEnabled() {
  _title->SetText(Localize("IDS_ARENAS"));
  _infoButton->Owner().SetActive(ArenaInfoPopUpTrigger::IsOnePanelEnabled());
  _listeners.Add(_infoButton->Clicked, [] { ArenaInfoPopUpTrigger::OpenPopup(ArenaInfoPanelType::Floors); });
  _listeners.Add(_leaderboardButton->Clicked, [] { OpenLeaderboard(CurrentSeason()); });
  _listeners.Add(_closeButton->Clicked,
                 [] { EventDelegate::OnSnapToElement(MainMenuIndexes::BATTLE_INDEX, "arena_info"); });
  _listeners.Add(EventDelegate::PlayerTrophiesChangedEvent, this, &ArenaInfoScreen::ShowLadder);
  _listeners.Add(EventDelegate::RewardCollectFinished, &ArenaInfoPopUpTrigger::OpenInfoPopUpFirstTime);
  ShowLadder();
  _arenas->Initialise(*this, [this] { ScrollToPlayersArena(); });
}

void ArenaInfoScreen::ShowLadder() {
  _trophiesText->SetText(std::to_string(PlayerSave::Instance().PlayerStatus->Trophies));
  ShowRank();
  _playersArena = DataManager::Instance().GetMyAccountCurrentArenaData();
  _ladder = DataManager::Instance().GetAllArenaStaticDatas();
  // The best of a season meet there.
  if (!CurrentSeason()) std::erase(_ladder, EliteArena());
  std::ranges::sort(_ladder, std::greater(), [](const auto& arena) { return arena->TypeId; });
  _arenas->ReloadInPlace();
}

void ArenaInfoScreen::ShowRank() {
  const auto season = CurrentSeason();
  const int64_t rank =
      season ? PlayerSave::Instance().Get<TournamentSave>().GetPlayerRank(season->TrackingId) : 0;
  _leaderboardButton->SetInteractable(bool(season));
  SetLabel(*_leaderboardButton, !season             ? Localize("IDS_SEASON_NO_SEASON")
                                : rank > 0          ? Localize("IDS_SEASON_RANK", {rank})
                                : !season->IsOver() ? Localize("IDS_SEASON_NOT_RANKED")
                                                    : Localize("IDS_LEADERBOARD"));
}

void ArenaInfoScreen::ScrollToPlayersArena() {
  const auto place = std::ranges::find(_ladder, _playersArena) - _ladder.begin();
  const float end = std::max(_arenas->Content->Height() - _arenas->Viewport().Height(), 0.0f);
  const float top = static_cast<float>(place) * (PAGE_HEIGHT + _arenas->Spacing);
  _arenas->Content->SetAnchoredPosition({0, std::min(top, end)});
}

void ArenaInfoScreen::SetCell(Engine::SceneObject& cell, int32_t index) {
  cell.Get<ArenaInfoPage>()->Show(*_ladder[index], _playersArena.Get());
}

}  // namespace Zal
