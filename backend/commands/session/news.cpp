// Which news players have read, and when they last looked at them.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/status.h"
#include "commands/news/news_commands.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr size_t LONGEST_ID = 200;
constexpr std::ptrdiff_t MOST_READ = 1000;

void MarkAsRead(Session& session, const AddReadEvent_Request& request, AddReadEvent_Response& answer) {
  std::vector<std::string>& read = session.Player->Get<Status>().ReadEventList;
  for (const std::string& id : request.EventIds) {
    if (id.size() <= LONGEST_ID && !Engine::Contains(read, id)) read.push_back(id);
  }
  // The oldest are over.
  if (std::ssize(read) > MOST_READ) read.erase(read.begin(), read.end() - MOST_READ);
  answer.EventIds = read;
}

void KeepThatHeLooked(Session& session, const UpdateSeenNewsTimestamp_Request&,
                      UpdateSeenNewsTimestamp_Response& answer) {
  Status& status = session.Player->Get<Status>();
  status.LastSeenNewsTab = session.World->Clock.Time() / 1000;  // in seconds, as news say when they begin
  answer.PlayerStatus = New<PlayerStatus>(status);
}

}  // namespace

const Area NEWS([](CommandTable& commands) {
  commands.Add<AddReadEvent_Request>(&MarkAsRead);
  commands.Add<UpdateSeenNewsTimestamp_Request>(&KeepThatHeLooked);
});

}  // namespace Backend
