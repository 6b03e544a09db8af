// The collection, the sheet of each creature, and the store.
#include "commands/creatures/creature.h"
#include "core/setup/setup.h"
#include "creatures/roster/roster_section_controller.h"
#include "creatures/sheet/actions/character_sheet_evolve.h"
#include "creatures/sheet/actions/character_sheet_unlock.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "devtools/automation/automatable.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"
#include "store/free_items/popup_free_incubator_ad_choice.h"
#include "store/screens/store_item_ui_controller.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

namespace {

template <RosterSection SECTION>
void ScrollTo(RosterSectionController&) {
  EventDelegate::FireRosterScrollToEvent(SECTION, 1, EasingType::Linear);
}

// The first card that fits leads to the sheet of its creature. Those of a page that was just opened may be on their way.
Engine::Routine OpenFirst(Engine::Ref<RosterSectionController> roster,
                          bool (*fits)(const CreatureIconRosterController&), std::string nothing) {
  constexpr int LOOKS = 50;
  for (int i = 0; i < LOOKS; i++) {
    for (const auto& card : roster->GetCurrentlyActiveIconControllers())
      if (fits(*card)) co_return card->OpenCharacterSheet();
    co_await Engine::UnscaledSeconds(0.2);
  }
  throw Engine::InvalidOperation(nothing);
}
Engine::Routine OpenFirstToCreate(Engine::Ref<RosterSectionController> roster) {
  const auto fits = [](const CreatureIconRosterController& card) {
    return card.MySection == RosterSection::Create;
  };
  return OpenFirst(roster, fits, "Found no entry to create in section!");
}
Engine::Routine OpenFirstOwned(Engine::Ref<RosterSectionController> roster) {
  const auto fits = [](const CreatureIconRosterController& card) {
    return card.StaticData && PlayerSave::Instance().GetOwnedCreature(*card.StaticData);
  };
  return OpenFirst(roster, fits, "The player has no creature.");
}
Engine::Routine OpenFirstToEvolve(Engine::Ref<RosterSectionController> roster) {
  const auto fits = [](const CreatureIconRosterController& card) {
    const auto creature =
        card.StaticData ? PlayerSave::Instance().GetOwnedCreature(*card.StaticData) : nullptr;
    return creature && creature->IsEvolveReady();
  };
  return OpenFirst(roster, fits, "No creature is ready for its next level.");
}

// Until the creature has gained its level.
Engine::Routine Evolve(Engine::Ref<CharacterSheetEvolve> panel) {
  const std::string species = CharacterSheetModel::Instance().FindCreature()->CreatureDataId;
  const int32_t level = PlayerSave::Instance().GetOwnedCreature(species)->Level;
  co_await Finger::TapPart(panel, "_evolveButton");
  while (PlayerSave::Instance().GetOwnedCreature(species)->Level == level) co_await Engine::NextFrame();
}

// It may lie out of view.
Engine::Routine Buy(Engine::Ref<StoreItemUiController> card) {
  co_await GlideIntoView(Engine::RectOf(*card), 0.3f);
  co_await Finger::TapPart(card, "_buyButton");
}

std::string ItemOf(StoreItemUiController& card) { return card.Item() ? card.Item()->Guid() : ""; }
std::string TimedItem(StoreItemUiController& card) {
  return card.Item() && card.Item()->IsTimed() ? "TimedStoreItemUiController" : "";
}

}  // namespace

const Setup CREATURE_PARTS([](Engine::World& world) {
  DefineAutomatable<RosterSectionController>(world, "RosterSectionController")
      .Does("ScrollToTeam", &ScrollTo<RosterSection::Team>)
      .Does("ScrollToCreate", &ScrollTo<RosterSection::Create>)
      .Does("CreateFirstEntry", &OpenFirstToCreate)
      .Does("OpenFirstEntry", &OpenFirstOwned)
      .Does("EvolveFirstEntry", &OpenFirstToEvolve);
  DefineAutomatable<CharacterSheetUnlock>(world, "CharacterSheetUnlock")
      .Presses("Create", "_unlockButton")
      .Does("Close", [](CharacterSheetUnlock&) { EventDelegate::FireCharacterSheetClosedEvent(); })
      .Tests("CanUnlockCreature",
             [](CharacterSheetUnlock&) { return CharacterSheetModel::Instance().IsCreatureOwned; });
  DefineAutomatable<CharacterSheetEvolve>(world, "CharacterSheetEvolve").Does("Evolve", &Evolve);
  DefineAutomatable<CharacterSheetScreen>(world, "CharacterSheetScreen").Presses("Back", "_backButton");

  DefineAutomatable<PopupFreeIncubatorAdChoice>(world, "PopupFreeIncubatorAdChoice")
      .Presses("CollectFree", "_collectButton");
  DefineAutomatables<StoreItemUiController>(world, &TimedItem).Does("ClaimFree", &Buy).Does("Click", &Buy);
  DefineAutomatables<StoreItemUiController>(world, &ItemOf).Does("Buy", &Buy);
});

}  // namespace Zal
