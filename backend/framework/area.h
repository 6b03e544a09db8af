// What an area of the game has the server do. Each area has files of its own, mostly in backend/commands (answers to
// commands, and what follows from players' deeds) and in backend/services (answers to web services). They are part
// of every backend, so that nobody lists them anywhere:
//
//   const Area PLAYER([](CommandTable& commands) {
//     commands.Add<GetPlayerStatus_Request>(&TellStatus);
//   });
//   const Area MISSIONS([](Deeds& deeds) { deeds.On<BattleEnded>(&CountBattle); });
//   const Area MEMBERSHIPS([](Answers& answers) { answers.HasActiveSubscription = &IsMember; });
#pragma once
#include "backend/framework/forward.h"

namespace Backend {

class Area {
 public:
  // Only for constants of such files.
  explicit Area(void (*add)(CommandTable&));
  explicit Area(void (*add)(ServiceTable&));
  explicit Area(void (*listen)(Deeds&));
  explicit Area(void (*answer)(Answers&));

  // Those of all areas, in no particular order.
  static void AddAll(CommandTable& commands);
  static void AddAll(ServiceTable& services);
  static void AddAll(Deeds& deeds);
  static void AddAll(Answers& answers);
};

}  // namespace Backend
