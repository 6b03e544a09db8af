// What the server knows of the player: his status, and what he holds.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/messages/reliable_messages.h"
#include "backend/player/membership.h"
#include "backend/player/resources.h"
#include "backend/player/sanctuaries.h"
#include "backend/player/status.h"
#include "commands/account/get_player_status.h"
#include "commands/account/get_resources.h"
#include "commands/framework/command_ids.h"
#include "commands/roster/augmented_reality.h"

namespace Backend {

using namespace Zal;

namespace {

void TellStatus(Session& session, const GetPlayerStatus_Request&, GetPlayerStatus_Response& answer) {
  CountActiveDay(*session.Player);
  // A membership may just have ended.
  if (IsMember(*session.Player)) answer.MembershipEnd = session.Player->Get<Membership>().End;
  RefillNeeds(*session.Player);
  answer.PlayerStatus = New<PlayerStatus>(session.Player->Get<Status>());
}

void TellResources(Session& session, const GetResources_Request&, GetResources_Response& answer) {
  answer.Resources = session.Player->Get<Resources>().All();
  // They have what care has brought him: he mustn't add it once more.
  ForgetReliableMessages(*session.Player, CommandIds::SANCTUARY_TAKE_CARE_CREATURE_RESULT);
}

}  // namespace

const Area PLAYER([](CommandTable& commands) {
  commands.Add<GetPlayerStatus_Request>(&TellStatus);
  commands.Add<GetResources_Request>(&TellResources);
  commands.Add<PlayerTriedAR_Request>(
      [](Session& session, const PlayerTriedAR_Request& request, PlayerTriedAR_Response& answer) {
        Status& status = session.Player->Get<Status>();
        status.ReadARInvitation = request.PlayerTriedAR;
        answer.PlayerStatus = New<PlayerStatus>(status);
      });
});

}  // namespace Backend
