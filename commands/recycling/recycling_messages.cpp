/*
 * Binds the recycling commands to their ids and names the fields that they add to their bases.
 * Answers about recycling share RecyclingSave_Response, so rewards and the player's progress
 * arrive together.
 */
#include "commands/recycling/recycling_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

// The options go with the request's base: both commands marked Low here have a CriticalRequest,
// the others don't.
const SfcCommand<Recycling_Request> RECYCLING(CommandIds::RECYCLING, {.Critical = CriticalLevel::Low});
const SfcCommand<GetRecyclingSave_Request> GET_RECYCLING_SAVE(CommandIds::GET_RECYCLING_SAVE);
const SfcCommand<BuyExtraRecycling_Request> BUY_EXTRA_RECYCLING(CommandIds::BUY_EXTRA_RECYCLING,
                                                                {.Critical = CriticalLevel::Low});
const SfcCommand<SetHasSeenRecyclingPopup_Request> SEEN_RECYCLING(CommandIds::SET_HAS_SEEN_RECYCLING_POPUP);
const SfcCommand<SetHasSeenPrestigePopup_Request> SEEN_PRESTIGE(CommandIds::SET_HAS_SEEN_PRESTIGE_POPUP);

}  // namespace

void RecyclingSave_Response::Describe(Fields& fields) {
  fields("recys", Save, Optional{});
  Reward_Response::Describe(fields);
}

void Recycling_Request::Describe(Fields& fields) {
  fields("dnarec", DnaInTank);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
