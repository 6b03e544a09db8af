#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/recycling/recycling_messages.h"
#include "events/collection_events.h"
#include "features/rewards/collect.h"
#include "features/unlocks/feature_use.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

void TakeOverSave(const RecyclingSave_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
  if (!answer.ModifiedResources.empty()) ResourceManager::Instance().SetCurrencies(answer.ModifiedResources);
}
void TakeOver(const GetRecyclingSave_Response& answer) {
  TakeOverSave(answer);
  EventDelegate::FireRecyclingSaveRetrieved();
}
void TakeOver(const BuyExtraRecycling_Response& answer) {
  TakeOverSave(answer);
  EventDelegate::FireBuyExtraRecycling();
}
void TakeOver(const Recycling_Response& answer) {
  TakeOverSave(answer);
  if (!answer.Creatures.empty()) PlayerSave::Instance().AddCreatures(answer.Creatures);
  EventDelegate::FireRecyclingDone();
  Collect(answer, {.Origin = {.IsPurchase = true}});
}
void TakeOver(const SetHasSeenRecyclingPopup_Response&) {
  PlayerSave::Instance().Get<RecyclingSave>().HasSeenRecyclingPopup = true;
}
void TakeOver(const SetHasSeenPrestigePopup_Response&) {
  PlayerSave::Instance().Get<RecyclingSave>().HasSeenPrestigePopup = true;
}

}  // namespace

const Setup RECYCLING([](Engine::World& world) {
  DefineCommand<GetRecyclingSave_Request>(world, &TakeOver);
  DefineCommand<BuyExtraRecycling_Request>(world, &TakeOver,
                                           {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<Recycling_Request>(world, &TakeOver, {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<SetHasSeenRecyclingPopup_Request>(world, &TakeOver);
  DefineCommand<SetHasSeenPrestigePopup_Request>(world, &TakeOver);
  FetchAtStartUp<GetRecyclingSave_Request>(world, StartUpSave::MayFail);
  // The collection has a tab for it as soon as one of his creatures has grown enough.
  DefineUse(world, Unlockable::Recycling,
            [] { return PlayerSave::Instance().PlayerStatus->CanSeeRecombine; });
});

}  // namespace Zal
