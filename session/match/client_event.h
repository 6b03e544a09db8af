// Something that a battle's client does by itself at a frame of the match. Each happens once, in the order of the ids. No
// battle has any yet: whoever adds one derives from ClientEvent, and calls EventDelegate::FireAddClientEvents. Main thread
// only.
#pragma once
#include <string>
#include <vector>

#include "core/params/parameters.h"
#include "engine/core/ptr.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

struct ClientEventParameters {
  static constexpr std::string_view FROM = "from", FRAME_NUMBER = "fts", SEQUENCE_ID = "seq_id",
                                    EVENT_TYPE = "et", EVENT_ID = "ceid";
};

class ClientEvent : public Engine::Object {
 public:
  virtual void Execute() = 0;
  // Keys that aren't there leave their field as it is.
  virtual void Read(const OrvexNet::GameServerMap& networkMap);
  void BuildBasicParameters(Parameters& parameters) const;

  int64_t AccountId = 0;  // of the player from whom it comes
  int64_t SequenceId = 0;
  int64_t FrameNumber = 0;  // from which on it is due
  int64_t EventId = 0;
};

class ClientEventDispatcher {
 public:
  using ClientEvents = std::vector<Engine::Ptr<ClientEvent>>;
  // An event with this id happens whenever it is due, whatever came before.
  static constexpr int64_t DEFAULT_ID = -1;

  // Does what is due, and takes it out of the list. One that isn't due holds back those with higher ids. Answers
  // the last id that has happened, for the next call.
  static int64_t Dispatch(ClientEvents& clientEvents, int64_t lastIdProcessed, uint32_t frameNumber);
};

}  // namespace Zal
