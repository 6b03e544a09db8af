// The sanctuaries that members of the player's alliance share with each other. The server pushes the list, asked or
// not.
#pragma once
#include "commands/framework/messages.h"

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

class UpdateSharedSanctuaries_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<GuildSharedSanctuaryList> Sanctuaries;
  int64_t NextGenerationTime = 0;
};

class SanctuaryIsShared_Response : public CommandEventsResults {};

}  // namespace Zal
