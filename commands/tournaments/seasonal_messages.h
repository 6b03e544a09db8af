// What the server says of the season's ranks, and the small messages around brawls.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

// --- Pushed: where the player stands in the season

class UpdatePvPSeasonalRank_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  int64_t Rank = 0;
};

class UpdatePvPSeasonalWinLossScore_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  int64_t WinLossScore = 0;
};

// The total score of a player's alliance, for the face-off before a match.
class GetGuildTotalScoreForFaceOff_Response : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Result;
  int64_t TotalScore = 0;
  int64_t AccountId = 0;
};

// --- Brawls

// Exchanges the crests of a past season.
class BrawlCrestConversion_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t BrawlSeasonNumber = 0;
  std::string BrawlConversionEventId;
  std::vector<TypeAmount> ModifiedResources;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
};
class BrawlCrestConversion_Request : public OperationRequest<BrawlCrestConversion_Response> {};

// The player knows what a brawl is.
class SetHasSeenBrawlInfo_Response : public Command_Response_Results {};
class SetHasSeenBrawlInfo_Request : public SfcRequestFor<SetHasSeenBrawlInfo_Response> {};

}  // namespace Zal
