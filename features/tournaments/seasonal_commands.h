// What the server says of the season's ranks, and the small commands around brawls.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/type_amount.h"

namespace Zal {

// --- Pushed: where the player stands in the season

class UpdatePvPSeasonalRank_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  int64_t Rank = 0;
};
class UpdatePvPSeasonalRank_Dispatcher : public PushedCommand<UpdatePvPSeasonalRank_Response> {
 public:
  explicit UpdatePvPSeasonalRank_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_PVP_SEASONAL_RANK) {}

 protected:
  void CommandCallBack(const Ptr<UpdatePvPSeasonalRank_Response>& event) override;
};

class UpdatePvPSeasonalWinLossScore_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  int64_t WinLossScore = 0;
};
class UpdatePvPSeasonalWinLossScore_Dispatcher
    : public PushedCommand<UpdatePvPSeasonalWinLossScore_Response> {
 public:
  explicit UpdatePvPSeasonalWinLossScore_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_PVP_SEASONAL_WIN_LOSS_SCORE) {}

 protected:
  void CommandCallBack(const Ptr<UpdatePvPSeasonalWinLossScore_Response>& event) override;
};

// The total score of a player's alliance, for the face-off before a match.
class GetGuildTotalScoreForFaceOff_Response : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Result;
  int64_t TotalScore = 0;
  int64_t AccountId = 0;
};
class GetGuildTotalScoreForFaceOff_Dispatcher : public PushedCommand<GetGuildTotalScoreForFaceOff_Response> {
 public:
  explicit GetGuildTotalScoreForFaceOff_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::GET_GUILD_TOTAL_SCORE_FOR_FACE_OFF) {}

 protected:
  void CommandCallBack(const Ptr<GetGuildTotalScoreForFaceOff_Response>& event) override;
};

// --- Brawls

// Exchanges the crests of a past season. Ends with EventDelegate::BrawlCrestConvertedEvent, which brings no rewards when there was
// nothing to exchange, or the server refused.
class BrawlCrestConversion_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t BrawlSeasonNumber = 0;
  std::string BrawlConversionEventId;
  std::vector<TypeAmount> ModifiedResources;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
};
class BrawlCrestConversion_Request : public SfcRequestFor<BrawlCrestConversion_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
};
class BrawlCrestConversion_Dispatcher : public NetworkCommand<BrawlCrestConversion_Request> {
 public:
  explicit BrawlCrestConversion_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::BRAWL_CREST_CONVERSION) {}

 protected:
  void Fill(BrawlCrestConversion_Request& request) override;
  void CommandCallBack(const Ptr<BrawlCrestConversion_Response>& response) override;
};

// The player knows what a brawl is.
class SetHasSeenBrawlInfo_Response : public Command_Response_Results {};
class SetHasSeenBrawlInfo_Request : public SfcRequestFor<SetHasSeenBrawlInfo_Response> {};
class SetHasSeenBrawlInfo_Dispatcher : public NetworkCommand<SetHasSeenBrawlInfo_Request> {
 public:
  explicit SetHasSeenBrawlInfo_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_BRAWL_INFO) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenBrawlInfo_Response>& response) override;
};

}  // namespace Zal
