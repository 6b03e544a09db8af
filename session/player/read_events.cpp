#include "session/player/read_events.h"

#include "commands/framework/ask.h"
#include "commands/news/news_commands.h"
#include "session/player/player_save.h"

namespace Zal {

void MarkEventsAsRead(const std::vector<std::string>& trackingIds) {
  if (trackingIds.empty()) return;
  auto& read = PlayerSave::Instance().PlayerStatus->ReadEventList;
  read.insert(read.end(), trackingIds.begin(), trackingIds.end());
  AddReadEvent_Request request;
  request.EventIds = trackingIds;
  Ask(request).Forget();
}

}  // namespace Zal
