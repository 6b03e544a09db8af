// In which groups of experiments players are. Clients read them from what the server stores online for a player.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "commands/session/online_storage.h"

namespace Backend {

using namespace Zal;

namespace {

// Both groups play the same game: how they differ is chance, which tells analysts how much another experiment must show.
constexpr const char* COMPARISON = "Comparison_Of_Equals";

void ReadStorage(Session& session, const OnlineStorageRead_Request& request,
                 OnlineStorageRead_Response& answer) {
  answer.Key = request.Key;
  if (request.Key != Experiments::KEY) return;
  const char* const group = session.Player->Id % 2 == 0 ? "A" : "B";
  answer.Content[COMPARISON] =
      Engine::New<Fields>(Fields{{Experiments::GROUP, group}, {Experiments::VERSION, 1}});
}

}  // namespace

const Area EXPERIMENTS([](CommandTable& commands) { commands.Add<OnlineStorageRead_Request>(&ReadStorage); });

}  // namespace Backend
