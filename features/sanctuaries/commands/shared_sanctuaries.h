// The sanctuaries that members of the player's alliance share with each other. The server pushes the list, asked or
// not.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

// Times are in milliseconds since 1970.
class GuildSharedSanctuary : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int64_t StorageId = 0;
  std::string Latitude, Longitude;
  int64_t TimestampEndSharing = 0;
  int64_t AccountIdSharer = 0;

  // Empty without coordinates.
  std::string PointId() const;
};

class GuildSharedSanctuaryList : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<GuildSharedSanctuary>> Sanctuaries;
};

class GetSharedSanctuaryList_Response : public Command_Response_Results {};
class GetSharedSanctuaryList_Request : public SfcRequestFor<GetSharedSanctuaryList_Response> {};
class GetSharedSanctuaryList_Dispatcher : public NetworkCommand<GetSharedSanctuaryList_Request> {
 public:
  explicit GetSharedSanctuaryList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_SHARED_SANCTUARY_LIST) {}

 protected:
  void CommandCallBack(const Ptr<GetSharedSanctuaryList_Response>& response) override;
};

// Raises EventDelegate::UpdateSharedSanctuaryEvent, also when nothing is shared.
class UpdateSharedSanctuaries_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<GuildSharedSanctuaryList> Sanctuaries;
  int64_t NextGenerationTime = 0;
};
class UpdateSharedSanctuaries_Dispatcher : public PushedCommand<UpdateSharedSanctuaries_Response> {
 public:
  explicit UpdateSharedSanctuaries_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_SANCTUARY_LIST) {}

 protected:
  void CommandCallBack(const Ptr<UpdateSharedSanctuaries_Response>& event) override;
};

// Raises EventDelegate::SanctuaryIsSharedEvent.
class SanctuaryIsShared_Response : public CommandEventsResults {};
class SanctuaryIsShared_Dispatcher : public PushedCommand<SanctuaryIsShared_Response> {
 public:
  explicit SanctuaryIsShared_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_IS_SHARED) {}

 protected:
  void CommandCallBack(const Ptr<SanctuaryIsShared_Response>& event) override;
};

}  // namespace Zal
