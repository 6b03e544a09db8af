#include "creatures/cards/creature_ways.h"

#include <algorithm>

#include "commands/sanctuaries/sanctuary_object.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/team_selection_events.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/states/state_parameters.h"
#include "session/time/network_timer.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/timer.h"

namespace Zal {

using Engine::Ptr;

namespace {

void ShowLoadingScreen() {
  if (LoadingScreenManager::IsValid()) {
    LoadingScreenManager::Instance().ShowLoadingScreen(GameState::CharacterSheet);
  }
}

}  // namespace

void CreatureWays::OpenSheet(const Ptr<CreatureStaticData>& species) {
  if (!PlayerSave::Instance().IsCreatureDiscovered(*species)) return;
  const Ptr<CreatureStaticData> shown =
      CharacterSheetModel::IsValid() ? CharacterSheetModel::Instance().CreatureStaticData : nullptr;
  if (shown && IsAt(GameState::CharacterSheet)) {
    if (shown != species) OpenSheetFrom(shown, species);
    return;
  }
  ShowLoadingScreen();
  GameStateController::GoToCharacterSheet(species, CharacterSheetUtil::GetSceneNameByCreature(*species));
}

void CreatureWays::OpenSheetFrom(const Ptr<CreatureStaticData>& previous,
                                 const Ptr<CreatureStaticData>& species) {
  ShowLoadingScreen();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CharacterSheetParameters::SPECIES, species);
  parameters->addParam(CharacterSheetParameters::PREVIOUS_SPECIES, previous);
  parameters->addParam(CharacterSheetParameters::SCENE, CharacterSheetUtil::GetSceneNameByCreature(*species));
  GameStateController::Instance().ReloadState(parameters);
}

std::string CreatureWays::TimeUntilHome(const Ptr<Creature>& creature) {
  const auto away =
      creature ? PlayerSave::Instance().Get<SanctuarySave>().Find(creature->CreatureDataId) : nullptr;
  const int64_t left = away ? away->GetReleaseTime() - NetworkTimer::GetServerTime() / 1000 : 0;
  return Timer::GetFormattedString(Orvex::TimeSpan::FromSeconds(double(std::max<int64_t>(left, 0))));
}

// Of a creature that nobody has, there is only its species to tell about.
void CreatureWays::ShowTooltip(const Ptr<Creature>& creature) {
  if (creature->Level < 1) return ShowTooltip(creature->Data);
  EventDelegate::FireCreatureCardHoldEvent(creature, false, creature->MilestoneLevel);
}

}  // namespace Zal
