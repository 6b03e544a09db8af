#include "commands/account/unlock_commands.h"

#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/setup.h"
#include "data/records/features/unlockable_data.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

using OrvexNet::GameServerMap;

namespace {

const SfcCommand<GetUnlockSave_Request> GET_UNLOCK_SAVE(CommandIds::GET_UNLOCK_SAVE);
const SfcCommand<SetUnlockable_Request> SET_UNLOCKABLE(CommandIds::SET_UNLOCKABLE,
                                                       {.Critical = CriticalLevel::Low});

Ptr<GameServerMap> FeaturesIn(const GameServerMap& save) {
  return save.Get<Ptr<GameServerMap>>(GetUnlockSave_Response::UNLOCK_SAVE);
}

}  // namespace

void GetUnlockSave_Response::Describe(Fields& fields) {
  fields(UNLOCK_SAVE, UnlockSave);
  Command_Response_Results::Describe(fields);
}

void SetUnlockable_Response::Describe(Fields& fields) {
  fields("ulid", UnlockableId, Optional{});
  fields(GetUnlockSave_Response::UNLOCK_SAVE, UnlockSave, Optional{});
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetUnlockable_Request::Describe(Fields& fields) {
  fields("ulid", UnlockableId);
  CriticalRequest::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const GetUnlockSave_Response& answer) {
  if (const auto features = FeaturesIn(answer.UnlockSave)) PlayerSave::Instance().UnlockSave = *features;
}

void TakeOver(const SetUnlockable_Response& answer) {
  PlayerSave& save = PlayerSave::Instance();
  if (answer.PlayerStatus) save.PlayerStatus = answer.PlayerStatus;
  const std::string& id = answer.UnlockableId;
  if (save.IsFeatureUnlocked(id)) return;
  const auto feature = UnlockableOf(id);
  const auto features = FeaturesIn(answer.UnlockSave);
  const int64_t time = features ? features->Get<int64_t>(id) : 0;
  if (!feature || time == 0) return LogWrapper::LogError("The server has opened no feature " + id);
  save.UnlockSave[id] = time;
  EventDelegate::FireUnlockedEvent(*feature);
}

}  // namespace

const Setup UNLOCKS([](Engine::World& world) {
  DefineCommand<GetUnlockSave_Request>(world, &TakeOver);
  DefineCommand<SetUnlockable_Request>(world, &TakeOver);
  FetchAtStartUp<GetUnlockSave_Request>(world);
});

}  // namespace Zal
