#include "commands/account/unlock_commands.h"

#include "core/logging/log_wrapper.h"
#include "data/records/features/unlockable_data.h"
#include "events/player_events.h"
#include "session/player/player_save.h"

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

void GetUnlockSave_Dispatcher::CommandCallBack(const Ptr<GetUnlockSave_Response>& response) {
  const auto features = response && response->Ok ? FeaturesIn(response->UnlockSave) : nullptr;
  if (!features) return;
  PlayerSave::Instance().UnlockSave = *features;
  EventDelegate::FireGetUnlockSaveRetrieved();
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

void SetUnlockable_Dispatcher::Fill(SetUnlockable_Request& request) {
  request.UnlockableId = Arguments().getParam<std::string>(UNLOCKABLE_ID);
}

void SetUnlockable_Dispatcher::CommandCallBack(const Ptr<SetUnlockable_Response>& response) {
  if (!response || !response->Ok) return;
  PlayerSave& save = PlayerSave::Instance();
  if (response->PlayerStatus) save.PlayerStatus = response->PlayerStatus;
  const std::string& id = response->UnlockableId;
  if (save.IsFeatureUnlocked(id)) return;
  const auto feature = UnlockableOf(id);
  const auto features = FeaturesIn(response->UnlockSave);
  const int64_t time = features ? features->Get<int64_t>(id) : 0;
  if (!feature || time == 0) return LogWrapper::LogError("The server has opened no feature " + id);
  save.UnlockSave[id] = time;
  EventDelegate::FireUnlockedEvent(*feature);
}

}  // namespace Zal
