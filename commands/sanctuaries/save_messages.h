// The player's own creatures that are away in sanctuaries: which they are, and having them back.
#pragma once
#include "commands/rewards/reward_answer.h"
#include "commands/sanctuaries/sanctuary_object.h"

namespace Zal {

class GetSanctuarySave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  SanctuarySave::Dinos DinosSave;
};
class GetSanctuarySave_Request : public SfcRequestFor<GetSanctuarySave_Response> {};

// All whose stay is over. They bring DNA, which the player is shown.
class SanctuaryCollectReturnedDinos_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::optional<SanctuarySave::Dinos> DinosSave;
};
class SanctuaryCollectReturnedDinos_Request
    : public OperationRequest<SanctuaryCollectReturnedDinos_Response> {};

class SetSanctuaryTutorialDone_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool IsCompleted = false;
};
class SetSanctuaryTutorialDone_Request : public SfcRequestFor<SetSanctuaryTutorialDone_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsCompleted = false;
};

}  // namespace Zal
