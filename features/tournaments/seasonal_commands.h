// What the server says of the season's ranks, and the small commands around brawls.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/type_amount.h"
#include "commands/tournaments/seasonal_messages.h"

namespace Zal {

// --- Pushed: where the player stands in the season

class UpdatePvPSeasonalRank_Dispatcher : public PushedCommand<UpdatePvPSeasonalRank_Response> {
 public:
  explicit UpdatePvPSeasonalRank_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_PVP_SEASONAL_RANK) {}

 protected:
  void CommandCallBack(const Ptr<UpdatePvPSeasonalRank_Response>& event) override;
};

class UpdatePvPSeasonalWinLossScore_Dispatcher
    : public PushedCommand<UpdatePvPSeasonalWinLossScore_Response> {
 public:
  explicit UpdatePvPSeasonalWinLossScore_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_PVP_SEASONAL_WIN_LOSS_SCORE) {}

 protected:
  void CommandCallBack(const Ptr<UpdatePvPSeasonalWinLossScore_Response>& event) override;
};

class GetGuildTotalScoreForFaceOff_Dispatcher : public PushedCommand<GetGuildTotalScoreForFaceOff_Response> {
 public:
  explicit GetGuildTotalScoreForFaceOff_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::GET_GUILD_TOTAL_SCORE_FOR_FACE_OFF) {}

 protected:
  void CommandCallBack(const Ptr<GetGuildTotalScoreForFaceOff_Response>& event) override;
};

// --- Brawls

// Ends with EventDelegate::BrawlCrestConvertedEvent, which brings no rewards when there was nothing to exchange, or the
// server refused.
class BrawlCrestConversion_Dispatcher : public NetworkCommand<BrawlCrestConversion_Request> {
 public:
  explicit BrawlCrestConversion_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::BRAWL_CREST_CONVERSION) {}

 protected:
  void Fill(BrawlCrestConversion_Request& request) override;
  void CommandCallBack(const Ptr<BrawlCrestConversion_Response>& response) override;
};

class SetHasSeenBrawlInfo_Dispatcher : public NetworkCommand<SetHasSeenBrawlInfo_Request> {
 public:
  explicit SetHasSeenBrawlInfo_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_BRAWL_INFO) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenBrawlInfo_Response>& response) override;
};

}  // namespace Zal
