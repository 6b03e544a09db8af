// The player's own creatures that are away in sanctuaries: which they are, and having them back.
#pragma once
#include "commands/framework/network_command.h"
#include "features/sanctuaries/records/sanctuary_object.h"

namespace Zal {

// Ends with EventDelegate::SanctuarySaveRetrieved.
class GetSanctuarySave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  SanctuarySave::Dinos DinosSave;
};
class GetSanctuarySave_Request : public SfcRequestFor<GetSanctuarySave_Response> {};
class GetSanctuarySave_Dispatcher : public NetworkCommand<GetSanctuarySave_Request> {
 public:
  explicit GetSanctuarySave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_GET_PLAYER_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetSanctuarySave_Response>& response) override;
};

// All whose stay is over. They bring DNA, which the player is shown.
class SanctuaryCollectReturnedDinos_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<SanctuarySave::Dinos> DinosSave;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  std::string MissedRewardId;
};
class SanctuaryCollectReturnedDinos_Request : public SfcRequestFor<SanctuaryCollectReturnedDinos_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
};
class SanctuaryCollectReturnedDinos_Dispatcher
    : public NetworkCommand<SanctuaryCollectReturnedDinos_Request> {
 public:
  explicit SanctuaryCollectReturnedDinos_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_COLLECT_RETURNED_DINOS) {}

 protected:
  void Fill(SanctuaryCollectReturnedDinos_Request& request) override;
  void CommandCallBack(const Ptr<SanctuaryCollectReturnedDinos_Response>& response) override;
};

// Ends with EventDelegate::SanctuaryTutorialStateChanged.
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
class SetSanctuaryTutorialDone_Dispatcher : public NetworkCommand<SetSanctuaryTutorialDone_Request> {
 public:
  explicit SetSanctuaryTutorialDone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_TUTORIAL_DONE) {}

 protected:
  Ptr<OrvexNet::SfcRequest> GetCommand() override;
  void Fill(SetSanctuaryTutorialDone_Request& request) override;
  void CommandCallBack(const Ptr<SetSanctuaryTutorialDone_Response>& response) override;
};

}  // namespace Zal
