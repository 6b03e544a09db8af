// One thing that happened in a phase of a match, such as an ability or a creature that enters the board. Playing it
// changes nothing by itself: it raises an event, and the playback queues a step.
//
// The kinds are in phase_actions.h.
#pragma once
#include "battle/model/phase_action_parameters.h"
#include "battle/model/record.h"

namespace Zal {

class PhaseAction : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  // None for a kind that isn't known.
  static Ptr<PhaseAction> FromMap(const GameServerMap& map);
  virtual void Execute() const = 0;

  std::string PhaseActionType;
  // --- Of the update that brought it
  int64_t AccountId = 0;
  int32_t FrameNumber = 0;

 protected:
  explicit PhaseAction(std::string_view type) : PhaseActionType(type) {}
  // After its fields were read.
  virtual void OnRead() {}
  // A bag with the account and the frame.
  Ptr<Parameters> BuildBasicParameters() const;
};

}  // namespace Zal
