// By these, developers change what they have reached with their drones.
#include "commands/map/drone_cheats.h"

#include <algorithm>
#include <limits>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/drone.h"
#include "backend/player/expeditions.h"
#include "base/values/units_of_time.h"
#include "commands/expeditions/expedition_cheats.h"
#include "data/records/creatures/creature_static_data.h"

namespace Backend {

using namespace Zal;

namespace {

void SetHighScore(Session& session, const Cheat_SetDroneHighScore_Request& request,
                  Cheat_SetDroneHighScore_Response& answer) {
  RequireDeveloper(session);
  const bool isScore =
      request.DroneHighScore >= 0 && request.DroneHighScore <= std::numeric_limits<int32_t>::max();
  if (!isScore || !DataLink<CreatureStaticData>(request.CreatureId).GetNoWarning())
    throw Refused(CommandResults::INVALID);
  session.Player->Get<DroneGames>().HighScores[request.CreatureId] = request.DroneHighScore;
  answer.CreatureId = request.CreatureId;
  answer.DroneHighScore = request.DroneHighScore;
}

void Accelerate(Session& session, const CheatAccelerateEd_Request& request,
                CheatAccelerateEd_Response& answer) {
  RequireDeveloper(session);
  constexpr int64_t MOST_MINUTES = 365 * 24 * 60;
  const auto drone = session.Player->Get<Expeditions>().GetOngoingDroneForCreature(request.CreatureID);
  if (!drone || request.AccelerateInMin < 0 || request.AccelerateInMin > MOST_MINUTES)
    throw Refused(CommandResults::INVALID);
  drone->TimeToReturn =
      std::max<int64_t>(drone->TimeToReturn - request.AccelerateInMin * Orvex::SECONDS_PER_MINUTE, 0);
  const int64_t away = (session.World->Clock.Time() - drone->ExpeditionDroneSentTime) / 1000;
  if (drone->TimeToReturn <= away)
    drone->SetState(ExpeditionDroneRecord::ExpeditionDroneState::ReadyToCollect);
  answer.Record = drone;
}

void ResetTraining(Session& session, const CheatResetHasDoneEdTraining_Request&,
                   CheatResetHasDoneEdTraining_Response&) {
  RequireDeveloper(session);
  session.Player->Get<Expeditions>().ExpeditionDroneTrainingDone = false;
}

void ResetCounts(Session& session, const CheatResetSessionWithoutMercyCount_Request&,
                 CheatResetSessionWithoutMercyCount_Response&) {
  RequireDeveloper(session);
  for (auto& [_, count] : session.Player->Get<Expeditions>().SessionWithoutMercyReward) count = 0;
}

}  // namespace

const Area DRONE_CHEATS([](CommandTable& commands) {
  commands.Add<Cheat_SetDroneHighScore_Request>(&SetHighScore);
  commands.Add<CheatAccelerateEd_Request>(&Accelerate);
  commands.Add<CheatResetHasDoneEdTraining_Request>(&ResetTraining);
  commands.Add<CheatResetSessionWithoutMercyCount_Request>(&ResetCounts);
});

}  // namespace Backend
