// Scents, which draw creatures near the player for a while.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/scent.h"
#include "backend/rewards/payout.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;

namespace {

int32_t Now(const Session& session) { return static_cast<int32_t>(session.World->Clock.Time() / 1000); }

// One whose time is over works no more.
PheromoneSave& ActiveScent(Session& session) {
  PheromoneSave& active = session.Player->Get<Scent>().Active;
  const auto data = active.IsActive() ? DataLink<PheromoneData>(active.Id).GetNoWarning() : nullptr;
  if (!data || Now(session) >= active.ActivationTime + data->Duration) active = {};
  return active;
}

void Consume(Session& session, const ConsumePheromone_Request& request, ConsumePheromone_Response& answer) {
  const auto item = DataLink<ResourceTypeData>(request.ResourceId).GetNoWarning().As<PheromoneResourceData>();
  if (!item || !item->PheromoneData.GetNoWarning()) throw Refused(CommandResults::PHEROMONE_FAIL_TO_CONSUME);
  Payout payout(*session.Player);
  payout.Take(item->TypeId, 1);
  PheromoneSave& active = ActiveScent(session);
  active = {};
  active.Id = item->PheromoneData.Guid;
  active.ActivationTime = Now(session);
  active.LastSpawnLat = request.LastSpawnLat;
  active.LastSpawnLng = request.LastSpawnLng;
  answer.Pheromone = active;
  answer.Resources = payout.Totals();
  session.Player->Did(ScentUsed{request.ResourceId});
}

void Update(Session& session, const UpdateActivatedPheromone_Request& request,
            UpdateActivatedPheromone_Response& answer) {
  PheromoneSave& active = ActiveScent(session);
  if (!active.IsActive() || active.Id != request.Pheromone.Id)
    throw Refused(CommandResults::PHEROMONE_FAIL_TO_UPDATE);
  active.UpdateData(request.Pheromone);
  answer.Pheromone = active;
}

}  // namespace

const Area PHEROMONES([](CommandTable& commands) {
  commands.Add<ConsumePheromone_Request>(&Consume);
  commands.Add<GetActivatedPheromone_Request>(
      [](Session& session, const GetActivatedPheromone_Request&, GetActivatedPheromone_Response& answer) {
        answer.Pheromone = ActiveScent(session);
      });
  commands.Add<UpdateActivatedPheromone_Request>(&Update);
});
const Area SCENT_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Scent>(); });
});

}  // namespace Backend
