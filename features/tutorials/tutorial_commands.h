// The commands that keep the player's progress in tutorials on the server. Those of the first-time tutorial
// hand what the server says to FTUE (ftue.h).
#pragma once
#include "commands/framework/network_command.h"
#include "commands/tutorials/ftue_progress.h"
#include "commands/tutorials/tutorial_messages.h"

namespace Zal {

// What the commands read from their arguments.
struct TutorialParameters {
  static constexpr const char* GUID = "guid";            // of a tutorial, or of one of its steps
  static constexpr const char* FTUE_COMPLETE = "ftuef";  // bool
  static constexpr const char* CALLBACK = "cb";          // std::function<void()>: called after a success
  static constexpr const char* ALL_TUTORIAL_DISABLED = "atd";
  // With this, a single tutorial's state is kept, too.
  static constexpr const char* TUTORIAL_ID = "tid";
  static constexpr const char* LAST_COMPLETED_STEP_ID = "lcs";
  static constexpr const char* LAST_COMPLETED_STEP_VERSION = "lcsv";
  static constexpr const char* TUTORIAL_COMPLETED = "tc";
  static constexpr const char* RAID_TUTORIAL = "srtd";  // bool: the player has been told how raids work
};

// --- The first-time tutorial

class GetFtue_Dispatcher : public NetworkCommand<GetFtue_Request> {
 public:
  explicit GetFtue_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_FTUE) {}

 protected:
  void CommandCallBack(const Ptr<GetFtue_Response>& response) override;
};

class StartFtue_Dispatcher : public NetworkCommand<StartFtue_Request> {
 public:
  explicit StartFtue_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::FTUE_START) {}

 protected:
  void Fill(StartFtue_Request& request) override;
  void CommandCallBack(const Ptr<StartFtue_Response>& response) override;
};

class CompleteFtueStep_Dispatcher : public NetworkCommand<CompleteFtueStep_Request> {
 public:
  explicit CompleteFtueStep_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::FTUE_COMPLETE_STEP) {}

 protected:
  void Fill(CompleteFtueStep_Request& request) override;
  void CommandCallBack(const Ptr<CompleteFtueStep_Response>& response) override;
};

class CompleteFtue_Dispatcher : public NetworkCommand<CompleteFtue_Request> {
 public:
  explicit CompleteFtue_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::FTUE_COMPLETE) {}

 protected:
  void Fill(CompleteFtue_Request& request) override;
  void CommandCallBack(const Ptr<CompleteFtue_Response>& response) override;
};

// --- Further tutorials, each with its state

class GetTutorials_Dispatcher : public NetworkCommand<GetTutorials_Request> {
 public:
  explicit GetTutorials_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_TUTORIALS) {}

 protected:
  void CommandCallBack(const Ptr<GetTutorials_Response>& response) override;
};

class SetTutorialState_Dispatcher : public NetworkCommand<SetTutorialState_Request> {
 public:
  explicit SetTutorialState_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_TUTORIAL_STATE, {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void Fill(SetTutorialState_Request& request) override;
  void CommandCallBack(const Ptr<SetTutorialState_Response>& response) override;
};

// --- What is told once, at the first raid

class SetRaidTutorialDone_Dispatcher : public NetworkCommand<SetRaidTutorialDone_Request> {
 public:
  explicit SetRaidTutorialDone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RAID_TUTORIAL_DONE) {}

 protected:
  void Fill(SetRaidTutorialDone_Request& request) override;
  void CommandCallBack(const Ptr<SetRaidTutorialDone_Response>& response) override;
};

}  // namespace Zal
