/*
 * Decides which arena rules to explain and when, and builds a popup of the panels that apply. The
 * trigger checks the game data, the player's progress and the entries of DontShowAgainCache, then
 * goes through OpenPopup, which passes the wanted panel as a parameter. The controller drops the
 * disabled panels and turns the wanted type into an index among those left. What the player has
 * been told is stored by the action that goes along to the popup manager, not at the moment of the
 * choice.
 */
#include "ui/popups/announcements/arena_info_popup.h"

#include <algorithm>
#include <limits>

#include "core/prefs/dont_show_again_cache.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using enum ArenaInfoPanelType;

namespace {

struct PanelTexts {
  std::string_view Title, Description;
};
PanelTexts TextsOf(ArenaInfoPanelType type) {
  switch (type) {
    case Floors:
      return {"IDS_CHECKPOINT_TITLE", "IDS_CHECKPOINT_REACHED_DESC_DYNAMIC"};
    case LevelCaps:
      return {"IDS_LEVEL_CAP_TITLE", "IDS_LEVEL_CAP_DESC"};
    case EliteArena:
      return {"IDS_ELITE_ARENA_TITLE", "IDS_ELITE_ARENA_DESC"};
    default:
      return {"IDS_ARENAS_TITLE", "IDS_ARENAS_DESC"};
  }
}

bool IsPanelEnabled(ArenaInfoPanelType type) {
  switch (type) {
    case Floors:
      return ArenaInfoPopUpTrigger::FloorsEnabled();
    case LevelCaps:
      return ArenaInfoPopUpTrigger::LevelCapsEnabled();
    case EliteArena:
      return ArenaInfoPopUpTrigger::EliteArenaEnabled();
    // FirstPanel is always enabled, so the popup has at least one panel.
    default:
      return true;
  }
}

// TemplateOf is given a type and no arguments, so each panel type needs a class of its own that
// fills in PanelType.
template <ArenaInfoPanelType TYPE>
struct ArenaInfoPanel : ArenaInfoPopUpPanel {
  ArenaInfoPanel() : ArenaInfoPopUpPanel(TYPE) {}
};

template <class Condition>
bool AnyArena(Condition&& condition) {
  for (const auto& arena : DataManager::Instance().GetAllArenaStaticDatas()) {
    if (condition(*arena)) return true;
  }
  return false;
}

}  // namespace

// --- A panel

void ArenaInfoPopUpPanel::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_arena", _arena);
  fields("_description", _description);
}

void ArenaInfoPopUpPanel::OnCreated() {
  const PanelTexts texts = TextsOf(PanelType);
  _title->SetText(Localize(texts.Title));
  // The match count is passed for each panel type alike; without a configuration it is 0.
  const auto battles = GetConfiguration<BattleConfiguration>();
  _description->SetText(Localize(texts.Description, {battles ? battles->ArenaFloorOpenMatchCount : 0}));
}

// --- The popup

void ArenaInfoPopUpController::SetPopupParameters(const Parameters& parameters) {
  MultiPanelController::SetPopupParameters(parameters);
  // This order gives the panels their places. It differs from the enum, where FirstPanel comes
  // last, so a type can't be cast to an index.
  const std::pair<ArenaInfoPanelType, Panel> panels[] = {
      {FirstPanel, TemplateOf<ArenaInfoPanel<FirstPanel>>()},
      {Floors, TemplateOf<ArenaInfoPanel<Floors>>()},
      {LevelCaps, TemplateOf<ArenaInfoPanel<LevelCaps>>()},
      {EliteArena, TemplateOf<ArenaInfoPanel<EliteArena>>()}};
  const auto required = parameters.getParam(ARENA_INFO_PANEL_TYPE, FirstPanel);
  std::vector<Panel> enabled;
  int32_t first = 0;
  for (const auto& [type, panel] : panels) {
    if (!IsPanelEnabled(type)) continue;
    // Counts enabled panels only: with Floors off, LevelCaps gets 1 and not 2. If the required
    // panel is off, 0 remains, which is the general one.
    if (type == required) first = static_cast<int32_t>(enabled.size());
    enabled.push_back(panel);
  }
  SetTitle(Localize("IDS_ARENAS"));
  SetPanelsAndDisplay(enabled);
  ShowPanel(first);
}

// --- When to open it

void ArenaInfoPopUpTrigger::OpenInfoPopUpFirstTime() {
  // Opens one panel at most. A capped team that was told nothing gets LevelCaps, and both entries
  // are stored, so the general panel doesn't follow on the next visit. Otherwise the general panel
  // comes first, and LevelCaps on a later visit once the team is capped.
  if (!IsOnePanelEnabled() || !PlayerUnlockedFirstFlooredArena()) return;
  // Makes an action that stores all the given entries when it is run. It holds copies, as it may
  // run after this method has returned.
  const auto remember = [](auto... entries) { return [=] { (DontShowAgainCache::SetEntry(entries), ...); }; };
  constexpr auto SHOWN = DontShowAgainCache::ARENA_INFO_FIRST_TIME,
                 CAPPED = DontShowAgainCache::PLAYER_ROSTER_IS_CAPPED;
  const bool isCapped = IsTeamCapped();
  if (isCapped && LevelCapPanelWasNeverOpened()) {
    OpenPopup(LevelCaps, remember(SHOWN, CAPPED));
  } else if (!DontShowAgainCache::HasEntry(SHOWN)) {
    OpenPopup(FirstPanel, remember(SHOWN));
  } else if (isCapped && !DontShowAgainCache::HasEntry(CAPPED)) {
    OpenPopup(LevelCaps, remember(CAPPED));
  }
}

void ArenaInfoPopUpTrigger::OpenEliteArenaPanelFirstTime() {
  constexpr auto SHOWN = DontShowAgainCache::ARENA_INFO_ELITE_ARENA;
  const RunningGame& game = RunningGame::Current();
  const bool isThere = game.IsSubscribedToEliteArena() && DataManager::Instance().MeetsEliteArenaRequirements(
                                                              game.CurrentTrophies(), game.SeasonalRank());
  // The entry is looked up last and stored only on opening, so a player who doesn't qualify yet is
  // still told later.
  if (!isThere || DontShowAgainCache::HasEntry(SHOWN)) return;
  OpenPopup(EliteArena, [SHOWN] { DontShowAgainCache::SetEntry(SHOWN); });
}

// Here the player asks, so no entry is read or stored, and he can open it again. Nothing opens if
// no arena has a cap.
void ArenaInfoPopUpTrigger::OpenLevelCapPanel() {
  if (LevelCapsEnabled()) OpenPopup(LevelCaps);
}
void ArenaInfoPopUpTrigger::OpenEliteArenaPanel() {
  if (EliteArenaEnabled()) OpenPopup(EliteArena);
}
void ArenaInfoPopUpTrigger::OpenFloorPanel() {
  if (FloorsEnabled()) OpenPopup(Floors);
}

void ArenaInfoPopUpTrigger::OpenPopup(ArenaInfoPanelType panelType, const Popup::Action& onPopupShown) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ArenaInfoPopUpController::ARENA_INFO_PANEL_TYPE, panelType);
  PopupManager::Instance().Show(ArenaInfoPopUpController::POPUP_ID, parameters,
                                [onPopupShown](Engine::SceneObject&) {
                                  // The action is empty by default, as in the calls made when the
                                  // player asks, so it is tested first.
                                  if (onPopupShown) onPopupShown();
                                });
}

// --- What the running game has

bool ArenaInfoPopUpTrigger::FloorsEnabled() {
  return AnyArena([](const ArenaStaticData& arena) { return arena.HasFloor; });
}
bool ArenaInfoPopUpTrigger::LevelCapsEnabled() {
  // A cap below 1 means that the arena has none; IsTeamCapped goes by the same limit.
  return AnyArena([](const ArenaStaticData& arena) { return arena.CreatureLevelCap >= 1; });
}
// As long as nobody has set the function, the elite arena counts as closed.
bool ArenaInfoPopUpTrigger::EliteArenaEnabled() { return IsEliteArenaOpen && IsEliteArenaOpen(); }

// Takes the minimum over all arenas, whatever their order: with floors at 7 and 4 it gives 4.
// PlayerUnlockedFirstFlooredArena then fails at 3 and holds from 4 on.
int32_t ArenaInfoPopUpTrigger::GetLowestArenaWithFloorTypeId() {
  int32_t lowest = std::numeric_limits<int32_t>::max();
  for (const auto& arena : DataManager::Instance().GetAllArenaStaticDatas()) {
    if (arena->HasFloor) lowest = std::min(lowest, arena->TypeId);
  }
  return lowest;
}

bool ArenaInfoPopUpTrigger::PlayerUnlockedFirstFlooredArena() {
  return RunningGame::Current().UnlockedRewardArena() >= GetLowestArenaWithFloorTypeId();
}

bool ArenaInfoPopUpTrigger::IsTeamCapped() {
  const RunningGame& game = RunningGame::Current();
  const auto arena =
      DataManager::Instance().GetArenaDataByTrophiesAndRank(game.CurrentTrophies(), game.SeasonalRank());
  // No arena for these trophies, or one without a cap, limits nobody.
  if (!arena || arena->CreatureLevelCap < 1) return false;
  // One creature of the PVP deck is enough, and it must be above the cap: with a cap of 10, level
  // 10 doesn't count and level 11 does.
  return std::ranges::any_of(PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP),
                             [&](const auto& creature) { return creature->Level > arena->CreatureLevelCap; });
}

// Either entry is enough to make this false, so a player who has seen the general panel goes
// through the later branches of OpenInfoPopUpFirstTime.
bool ArenaInfoPopUpTrigger::LevelCapPanelWasNeverOpened() {
  return !DontShowAgainCache::HasEntry(DontShowAgainCache::ARENA_INFO_FIRST_TIME) &&
         !DontShowAgainCache::HasEntry(DontShowAgainCache::PLAYER_ROSTER_IS_CAPPED);
}

}  // namespace Zal
