#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/map/pheromones.h"
#include "core/setup/definitions.h"
#include "events/map_events.h"
#include "map/scents/pheromone_manager.h"
#include "map/scents/popup_pheromone.h"
#include "map/scents/popup_pheromone_swap.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const Ptr<ConsumePheromone_Response>& answer) {
  if (!HasSucceeded(answer) || !answer->Pheromone) return EventDelegate::FirePheromoneConsumed(nullptr);
  PlayerSave::Instance().Set(*answer->Pheromone);
  if (!answer->Resources.empty()) ResourceManager::Instance().SetCurrencies(answer->Resources);
  EventDelegate::FirePheromoneConsumed(Engine::New<PheromoneSave>(*answer->Pheromone));
}

void TakeOver(const GetActivatedPheromone_Response& answer) {
  PlayerSave::Instance().Set(answer.Pheromone.value_or(PheromoneSave()));
}

void TakeOver(const UpdateActivatedPheromone_Response& answer) {
  PheromoneSave& active = PlayerSave::Instance().Get<PheromoneSave>();
  if (answer.Pheromone && active.IsActive() && active.Id == answer.Pheromone->Id)
    active.UpdateData(*answer.Pheromone);
}

}  // namespace

const Setup SCENTS([](Engine::World& world) {
  DefineCommand<ConsumePheromone_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<GetActivatedPheromone_Request>(world, &TakeOver);
  RaiseWithAnswers<GetActivatedPheromone_Request>(world, &EventDelegate::FireActivatedPheromoneRetrieved);
  DefineCommand<UpdateActivatedPheromone_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  FetchAtStartUp<GetActivatedPheromone_Request>(world);
  DefineManager<PheromoneManager>(world);
  DefinePopup<PopupPheromone>(world);
  DefinePopup<PopupPheromoneSwap>(world);
});

}  // namespace Zal
