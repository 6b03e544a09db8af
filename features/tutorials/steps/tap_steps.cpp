// The player taps one thing: each step finds it, points at it, and waits for what the tap brings about.
#include "data/records/tutorials/tap_steps.h"

#include <optional>

#include "base/toolbox/scene_extensions.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_icon_roster_controller.h"
#include "creatures/cards/roster_global_state.h"
#include "creatures/roster/roster_section_controller.h"
#include "creatures/sheet/actions/character_sheet_action_controller.h"
#include "data/manager/data_manager.h"
#include "engine/interface/interface_input.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/settings_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/growth_guide/guide_rows.h"
#include "features/growth_guide/popup_growth_guide.h"
#include "features/navigation/navigation_steps.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/tutorials/battle_wait.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/steps.h"
#include "features/tutorials/tap_pointer.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

using Engine::Ref;
using Engine::Routine;

namespace {

TapPointer::Arrow ArrowOf(const PointingStep& step) {
  return step.CallToAction.IsEmpty() ? TapPointer::Arrow::Hidden : TapPointer::Arrow::Shown;
}
void Track(const std::string& name) { FTUE::Instance().TrackSubStep(name); }

template <class T>
Ref<T> Seen() {
  const Ref<T> found = Engine::World::Current().Find<T>();
  return found && found->Owner().IsActive() && !LoadingScreenManager::Instance().IsLoadingScreenActive()
             ? found
             : nullptr;
}

// What an event says once.
struct Heard {
  bool IsOver = false;
  Engine::Listeners Listeners;
  template <class... Arguments>
  explicit Heard(Engine::LastingEvent<Arguments...>& event) {
    Listeners.Add(event, [this](const Arguments&...) { IsOver = true; });
  }
};

// --- The main menu

Routine TapTab(Ptr<ClickButtomBar> step) {
  co_await Engine::Until([] { return bool(Seen<BottomBarController>()); });
  const auto tab = BottomBarController::Instance().GetToggle(step->Tab);
  if (!tab) throw Engine::InvalidOperation("The bottom bar has no such tab.");
  if (LedMenu* const menu = FTUE::Instance().Menu()) menu->ShowBottomBar(true);
  const TapPointer pointer(*tab, ArrowOf(*step));
  const Heard tapped(tab->Changed);
  Track("toggle_to_" + tab->Owner().Name());
  co_await Engine::Until([&tapped] { return tapped.IsOver; });
}

// --- The growth guide

Routine LeadToGuide(TapPointer::Arrow arrow) {
  const auto find = [] {
    const auto buttons = Seen<MapButtons>();
    return buttons ? buttons->Find(MapButtonPlace::Guide) : nullptr;
  };
  co_await Engine::Until([find] { return bool(find()); });
  const TapPointer pointer(*find(), arrow);
  co_await Engine::Until([] { return PopupManager::Instance().IsPopupOpen(PopupGrowthGuide::POPUP_ID); });
  CloseWithRun(PopupGrowthGuide::POPUP_ID);
}

Routine OpenGuide(Ptr<ClickGrowthGuideButton> step) {
  if (GrowthGuideManager::IsSwitchedOff()) co_return;
  if (!UnlockManager::Instance().IsUnlocked(Unlockable::GrowthGuide))
    UnlockManager::Instance().Unlock(Unlockable::GrowthGuide);
  if (LedMenu* const menu = FTUE::Instance().Menu()) menu->ShowMapButtons(true);
  // Nothing on the map leads him elsewhere.
  FTUE::Instance().Afterwards([] { EventDelegate::FireSetVisibilityInFtueEvent(true); });
  EventDelegate::FireSetVisibilityInFtueEvent(false);
  co_await LeadToGuide(ArrowOf(*step));
  EventDelegate::FireSetVisibilityInFtueEvent(true);
  Track("welcome_map");
}

Ref<CollectableReward> FirstCollectableMission() {
  for (const auto& mission : Engine::World::Current().FindAll<GuideMissionRow>()) {
    const auto reward = mission->Owner().GetBelow<CollectableReward>();
    if (reward && reward->GetState() == CollectableReward::RewardState::ReadyToCollect) return reward;
  }
  return nullptr;
}

// None while the shown day has one itself.
Ref<GuideDayTab> DayWithReward() {
  if (FirstCollectableMission()) return nullptr;
  for (const auto& day : Engine::World::Current().FindAll<GuideDayTab>())
    if (day->LeadsToReward()) return day;
  return nullptr;
}

int64_t CountCollected() {
  const auto* const save = GrowthGuideManager::TrackSave();
  return save ? save->GGMissionsCompleted : 0;
}

bool IsGuideOpen() { return PopupManager::Instance().IsPopupOpen(PopupGrowthGuide::POPUP_ID); }

Routine PointAtDay(TapPointer::Arrow arrow) {
  const auto day = DayWithReward();
  co_await GlideIntoView(Engine::RectOf(*day));
  if (!day) co_return;
  const TapPointer pointer(*day, arrow);
  co_await Engine::Until([] { return !IsGuideOpen() || !DayWithReward(); });
}

Routine PointAtReward(TapPointer::Arrow arrow) {
  if (!IsGuideOpen()) co_await LeadToGuide(arrow);
  co_await Engine::Until([] { return !IsGuideOpen() || FirstCollectableMission() || DayWithReward(); });
  if (IsGuideOpen() && DayWithReward()) co_await PointAtDay(arrow);
  const auto reward = FirstCollectableMission();
  if (!reward) co_return;
  const int64_t collected = CountCollected();
  co_await GlideIntoView(Engine::RectOf(*reward));
  const auto button = reward ? reward->Owner().FindChild("_collectButton") : nullptr;
  if (!button) co_return;
  const TapPointer pointer(Engine::RectOf(*button), arrow);
  co_await Engine::Until(
      [collected] { return CountCollected() > collected || !IsGuideOpen() || DayWithReward(); });
}

// The star reaches its place, and what comes next is there.
Routine SeeReward() {
  co_await Engine::Seconds(1);
  co_await Engine::Until([] { return !RewardCollectController::Instance().IsUnderWay(); });
}

// Who closes the guide is led there again. Who has nothing to collect, or no guide any more, isn't kept waiting for it.
Routine CollectFromGuide(Ptr<CollectGrowthGuideReward> step) {
  const auto isLeft = [] {
    const auto* const save = GrowthGuideManager::TrackSave();
    return GrowthGuideManager::IsOpen() && !GrowthGuideManager::HasCollectedMission() && save &&
           save->HasUncollectedMissionReward();
  };
  while (isLeft()) co_await PointAtReward(ArrowOf(*step));
  co_await SeeReward();
  // Others may wait there. He takes them, too, or closes the guide.
  while (IsGuideOpen() && FirstCollectableMission()) {
    co_await PointAtReward(ArrowOf(*step));
    co_await SeeReward();
  }
  PopupManager::Instance().Close(PopupGrowthGuide::POPUP_ID);
}

// --- Any popup

Routine WaitForPopup(Ptr<ClickPopup> step) {
  const auto isOpen = [step] { return PopupManager::Instance().IsPopupOpen(step->ObjectToFind); };
  const double most = step->IsOptional ? ClickPopup::FIND_OPTIONAL_POPUP_MAX_DURATION : 1e9;
  for (double waited = 0; !isOpen(); waited += Engine::World::Current().Clock.UnscaledDelta()) {
    if (waited > most) co_return;
    co_await Engine::NextFrame();
  }
  Track(step->ObjectToFind + "_popup_shown");
  co_await Engine::Until([&isOpen] { return !isOpen(); });
}

// --- A creature's sheet

Routine Create(Ptr<ClickCreateDino> step) {
  co_await Engine::Until([] { return bool(Seen<CharacterSheetUnlock>()); });
  const Heard created(EventDelegate::UnlockFlowEndedEvent);
  {
    const Heard begun(EventDelegate::StartUnlockFlowEvent);
    const TapPointer pointer(Seen<CharacterSheetUnlock>()->ActionButton());
    co_await Engine::Until([&begun] { return begun.IsOver; });
  }
  Track("create_dino_button_tap");
  co_await PlayTutorialStep(step->AfterCreateClickAction);
  Track("create_animations");
  co_await Engine::Until([&created] { return created.IsOver; });
}

Routine Evolve(Ptr<ClickEvolveDino> step) {
  co_await Engine::Until([] { return bool(Seen<CharacterSheetEvolve>()); });
  const Heard evolved(EventDelegate::EvolveFlowEndedEvent);
  {
    const Heard begun(EventDelegate::StartEvolveFlowEvent);
    const TapPointer pointer(Seen<CharacterSheetEvolve>()->ActionButton());
    co_await Engine::Until([&begun] { return begun.IsOver; });
  }
  Track("evolve_button_tap");
  co_await PlayTutorialStep(step->AfterCreateClickAction);
  Track("evolve_animations");
  co_await Engine::Until([&evolved] { return evolved.IsOver; });
}

// --- The collection

// Something else may lead him away on the way, such as a battle that he has begun: then he goes once more.
Routine OpenRoster(Ptr<NavigateToRoster> step) {
  constexpr int MOST_ATTEMPTS = 3;
  for (int attempt = 1;; attempt++) {
    co_await Engine::Until(&IsInMenu);
    const Engine::Task<> opened =
        RosterNavigationOpenToSection::Perform(static_cast<RosterSection>(step->SectionTypeStart));
    try {
      co_await opened;
      co_return;
    } catch (const Engine::Cancelled&) {
      if (attempt == MOST_ATTEMPTS) throw;
    }
  }
}

Routine Scroll(Ptr<RosterAutoScroll> step) {
  co_await Engine::Seconds(1);
  const Heard done(EventDelegate::RosterSectionScrollDone);
  EventDelegate::FireRosterScrollToEvent(static_cast<RosterSection>(step->SectionTypeEnd),
                                         step->ScrollDuration, step->EasingType);
  co_await Engine::Until([&done] { return done.IsOver; });
}

// The first that can be created, or raised.
Ptr<CreatureStaticData> TargetOf(const ClickRosterDino& step) {
  if (const auto forced = step.ForcedDinosaurToCreate.GetNoWarning()) return forced;
  for (const auto& creature : PlayerSave::Instance().SeenCreatures())
    if (creature->IsUnlockReady()) return creature->Data;
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures())
    if (creature->IsEvolveReady()) return creature->Data;
  throw Engine::InvalidOperation("The player has no creature that the tutorial could lead to.");
}

Ref<CreatureIconRosterController> FindIcon(const Ptr<CreatureStaticData>& species) {
  const auto roster = Seen<RosterSectionController>();
  if (!roster) return nullptr;
  for (const auto& icon : roster->GetCurrentlyActiveIconControllers())
    if (icon->GetStaticData() == species) return icon;
  return nullptr;
}

// Taps on other cards do nothing meanwhile.
struct RosterTarget {
  explicit RosterTarget(const Ptr<CreatureStaticData>& species) {
    RosterGlobalState::Instance().FtueTarget = species;
  }
  ~RosterTarget() {
    // It may end with the world, which has nothing left then.
    if (RosterGlobalState::IsValid()) RosterGlobalState::Instance().FtueTarget = nullptr;
  }
  RosterTarget(const RosterTarget&) = delete;
  RosterTarget& operator=(const RosterTarget&) = delete;
};

// He may look around in the collection. Once he lets it rest without his creature, it returns to that.
class WayBack {
 public:
  explicit WayBack(const CreatureStaticData& species)
      : _section(CreatureIconRosterController::GetSectionForCreature(species)) {}

  void Follow(const Ref<CreatureIconRosterController>& icon) {
    constexpr double PATIENCE = 1;  // seconds
    constexpr float SLOWEST = 1;    // in a frame; nobody sees less
    const auto roster = Seen<RosterSectionController>();
    if (!roster) return;
    Engine::World& world = Engine::World::Current();
    const auto list = roster->Owner().GetBelow<VirtualCanvasView>();
    const float place = list->Content->AnchoredPosition().Y;
    const bool isMoved = std::abs(place - std::exchange(_place, place)) > SLOWEST;
    const bool isInView =
        icon && list->Viewport().WorldRectangle().Contains(Engine::RectOf(*icon).WorldRectangle().Centre());
    const bool mayLook = isInView || isMoved || Engine::InterfaceInput::Of(world).IsPressed();
    _rested = mayLook ? 0 : _rested + world.Clock.UnscaledDelta();
    if (_rested < PATIENCE) return;
    _rested = 0;
    EventDelegate::FireRosterScrollToEvent(_section, 0.5f, EasingType::QuadEaseInOut);
  }

 private:
  RosterSection _section;
  float _place = 0;
  double _rested = 0;  // seconds
};

// Each time that the creature comes into view, another card may show it. What the list has just filled takes no taps
// during the tutorial, unless it is told to.
Routine PointAtCreature(Ptr<CreatureStaticData> species, TapPointer::Arrow arrow) {
  Ref<CreatureIconRosterController> icon;
  std::optional<TapPointer> pointer;
  WayBack wayBack(*species);
  while (!IsAt(GameState::CharacterSheet)) {
    const auto shown = FindIcon(species);
    if (shown != icon) {
      pointer.reset();
      if (shown) pointer.emplace(*shown, arrow);
      icon = shown;
    }
    if (icon) icon->EnableTapAndHold(true);
    wayBack.Follow(icon);
    co_await Engine::NextFrame();
  }
}

Routine TapCreature(Ptr<ClickRosterDino> step) {
  const Ptr<CreatureStaticData> species = TargetOf(*step);
  const RosterTarget target(species);
  const auto isThere = [&species] { return bool(FindIcon(species)); };
  // The collection settles first.
  co_await Engine::Until(isThere);
  co_await Engine::Seconds(0.3);
  co_await Engine::Until(isThere);
  co_await PointAtCreature(species, ArrowOf(*step));
  Track("roster_dino_tap");
  co_await PlayTutorialStep(step->AfterRosterClickAction);
  co_await Engine::Until([] { return bool(Seen<CharacterSheetActionController>()); });
}

}  // namespace

void DefineTapSteps(Engine::World& world) {
  DefineTutorialStep<ClickButtomBar>(world, &TapTab);
  DefineTutorialStep<ClickGrowthGuideButton>(world, &OpenGuide);
  DefineTutorialStep<CollectGrowthGuideReward>(world, &CollectFromGuide);
  DefineTutorialStep<ClickPopup>(world, &WaitForPopup);
  DefineTutorialStep<ClickCreateDino>(world, &Create);
  DefineTutorialStep<ClickEvolveDino>(world, &Evolve);
  DefineTutorialStep<NavigateToRoster>(world, &OpenRoster);
  DefineTutorialStep<RosterAutoScroll>(world, &Scroll);
  DefineTutorialStep<ClickRosterDino>(world, &TapCreature);
}

}  // namespace Zal
