// What the server knows of the player: his status, and what he holds.
#include "backend/command_table.h"
#include "commands/lab/get_player_status.h"
#include "commands/lab/get_resources.h"
#include "commands/lab/start_new_day.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {

using namespace Zal;

namespace {

void TellStatus(Session& session, const GetPlayerStatus_Request&, GetPlayerStatus_Response& answer) {
  const Fields& state = session.Player->State;
  answer.PlayerStatus = New<PlayerStatus>();
  answer.PlayerStatus->Level = state.Get<int32_t>("level", 1);
  answer.PlayerStatus->Experience = state.Get<int64_t>("experience");
  answer.PlayerStatus->ExperienceToNextLevel = 100;
  answer.PlayerStatus->TotalSpent = state.Get<int64_t>("spent");
}

void TellResources(Session& session, const GetResources_Request&, GetResources_Response& answer) {
  // With what a new player begins.
  static constexpr std::pair<SorvelResourceType, int64_t> RESOURCES[] = {
      {SorvelResourceType::Hardcash, 50}, {SorvelResourceType::Softcash, 1000}};
  for (const auto& [type, initial] : RESOURCES) {
    TypeAmount& resource = answer.Resources.emplace_back();
    resource.ResourceType = static_cast<int64_t>(type);
    resource.ResourceAmount =
        session.Player->State.Get<int64_t>("resource" + std::to_string(resource.ResourceType), initial);
  }
}

}  // namespace

void AddPlayerCommands(CommandTable& commands) {
  commands.Add<GetPlayerStatus_Request>(&TellStatus);
  commands.Add<GetResources_Request>(&TellResources);
  commands.Add<StartNewDay_Request>([](Session&, const StartNewDay_Request&, StartNewDay_Response&) {});
}

}  // namespace Backend
