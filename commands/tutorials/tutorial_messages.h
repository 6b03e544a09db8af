// How the server keeps the player's progress in tutorials.
#pragma once
#include "commands/rewards/reward_answer.h"
#include "commands/tutorials/ftue_progress.h"

namespace Zal {

// --- The first-time tutorial

class FtueProgress_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  FtueProgress Progress;
};

class GetFtue_Response : public FtueProgress_Response {};
class GetFtue_Request : public SfcRequestFor<GetFtue_Response> {};

// Begins a tutorial.
class StartFtue_Response : public FtueProgress_Response {};
class StartFtue_Request : public SfcRequestFor<StartFtue_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GUID;
};

class CompleteFtueStep_Response : public Command_Response_Results {};
class CompleteFtueStep_Request : public SfcRequestFor<CompleteFtueStep_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GUID;
};

// Ends the tutorial, or opens it again. Much of the game looks different afterwards.
class CompleteFtue_Response : public FtueProgress_Response {};
class CompleteFtue_Request : public SfcRequestFor<CompleteFtue_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsComplete = false;
};

// A gift that the player's tutorial has for him.
class RewardFtueGift_Response : public Reward_Response {};
class RewardFtueGift_Request : public OperationRequest<RewardFtueGift_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string RewardId;
};

// --- Further tutorials, each with its state

class GetTutorials_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  OrvexNet::GameServerMap Tutorials;  // by their ids
  bool AllTutorialsDisabled = false;
};
class GetTutorials_Request : public SfcRequestFor<GetTutorials_Response> {};

class SetTutorialState_Response : public Command_Response_Results {};
class SetTutorialState_Request : public CriticalRequest<SetTutorialState_Response> {
 public:
  void Describe(Fields& fields) override;
  bool AllTutorialDisabled = false;
  // None when only the above is set.
  std::string TutorialId;
  std::string LastCompletedStepId, LastCompletedStepVersion;
  bool TutorialCompleted = false;
};

// --- What is told once, at the first raid

class SetRaidTutorialDone_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool IsRaidTutorialDone = false;
};
class SetRaidTutorialDone_Request : public SfcRequestFor<SetRaidTutorialDone_Response> {
 public:
  void Describe(Fields& fields) override;
  bool IsRaidTutorialDone = false;
};

}  // namespace Zal
