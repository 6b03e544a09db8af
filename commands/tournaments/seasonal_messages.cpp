/*
 * Ties the season's pushed messages and the two brawl commands to their ids, and describes the
 * fields of those that have any. What the server pushes is registered by the message itself, as
 * SfcServerMessage; a command is registered by its request, whose type names the response.
 */
#include "commands/tournaments/seasonal_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcServerMessage<UpdatePvPSeasonalRank_Response> RANK(CommandIds::UPDATE_PVP_SEASONAL_RANK);
const SfcServerMessage<UpdatePvPSeasonalWinLossScore_Response> SCORE(
    CommandIds::UPDATE_PVP_SEASONAL_WIN_LOSS_SCORE);
const SfcServerMessage<GetGuildTotalScoreForFaceOff_Response> TOTAL_SCORE(
    CommandIds::GET_GUILD_TOTAL_SCORE_FOR_FACE_OFF);
const SfcCommand<BrawlCrestConversion_Request> CONVERSION(CommandIds::BRAWL_CREST_CONVERSION);
const SfcCommand<SetHasSeenBrawlInfo_Request> SEEN_INFO(CommandIds::SET_HAS_SEEN_BRAWL_INFO);

}  // namespace

// --- What travels

void UpdatePvPSeasonalRank_Response::Describe(Fields& fields) {
  fields("cpsr", Rank);
  CommandEventsResults::Describe(fields);
}

void UpdatePvPSeasonalWinLossScore_Response::Describe(Fields& fields) {
  fields("cpswls", WinLossScore);
  CommandEventsResults::Describe(fields);
}

void GetGuildTotalScoreForFaceOff_Response::Describe(Fields& fields) {
  // Unlike the two messages above, this one adds nothing from a base: these three fields are all
  // it describes.
  fields("rs", Result, Optional{});
  fields("ts", TotalScore, Optional{});
  fields("id", AccountId, Optional{});
}

void BrawlCrestConversion_Response::Describe(Fields& fields) {
  // The request has no fields of its own, so it is the answer that says which season and event
  // were converted.
  fields("bsn", BrawlSeasonNumber);
  fields("breid", BrawlConversionEventId);
  fields("res", ModifiedResources, Optional{});
  fields("rew", Rewards, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
