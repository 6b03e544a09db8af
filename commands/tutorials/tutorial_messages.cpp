/*
 * Ties the tutorial requests to their command ids and maps their members to keys. The first-time
 * tutorial has its own commands to start it, complete its steps and finish it, apart from the
 * state of the further tutorials and the one flag for the raid. Each Describe ends with that of
 * its base class, without which the base's fields would be missing.
 */
#include "commands/tutorials/tutorial_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetFtue_Request> GET_FTUE(CommandIds::GET_FTUE);
const SfcCommand<StartFtue_Request> START_FTUE(CommandIds::FTUE_START);
// The only command here with a High critical level; SET_STATE is set to Low, and the others keep
// the default.
const SfcCommand<CompleteFtueStep_Request> COMPLETE_STEP(CommandIds::FTUE_COMPLETE_STEP,
                                                         {.Critical = CriticalLevel::High});
const SfcCommand<CompleteFtue_Request> COMPLETE_FTUE(CommandIds::FTUE_COMPLETE);
const SfcCommand<RewardFtueGift_Request> FTUE_GIFT(CommandIds::REWARD_FTUE_GIFT);
const SfcCommand<GetTutorials_Request> GET_TUTORIALS(CommandIds::GET_TUTORIALS);
const SfcCommand<SetTutorialState_Request> SET_STATE(CommandIds::SET_TUTORIAL_STATE,
                                                     {.Critical = CriticalLevel::Low});
const SfcCommand<SetRaidTutorialDone_Request> RAID_TUTORIAL_DONE(CommandIds::RAID_TUTORIAL_DONE);

}  // namespace

// --- The first-time tutorial

void FtueProgress_Response::Describe(Fields& fields) {
  fields("progress", Progress, Optional{});
  Command_Response_Results::Describe(fields);
}

void StartFtue_Request::Describe(Fields& fields) {
  fields("guid", GUID);
  SfcRequestFor::Describe(fields);
}

void CompleteFtueStep_Request::Describe(Fields& fields) {
  fields("guid", GUID);
  SfcRequestFor::Describe(fields);
}

// Sends the flag itself under ftuef, not the GUID that the start and the steps send.
void CompleteFtue_Request::Describe(Fields& fields) {
  fields("ftuef", IsComplete);
  SfcRequestFor::Describe(fields);
}

// Unlike its neighbours this is an OperationRequest, so the base call has to name that one.
void RewardFtueGift_Request::Describe(Fields& fields) {
  fields("rid", RewardId);
  OperationRequest::Describe(fields);
}

// --- Further tutorials

void GetTutorials_Response::Describe(Fields& fields) {
  fields("tuts", Tutorials);
  fields("atd", AllTutorialsDisabled);
  Command_Response_Results::Describe(fields);
}

// Only the switch for all tutorials is required. The tutorial, its last step and its completion
// are optional, so the switch can be sent without naming a tutorial. Its key atd is also that of
// GetTutorials_Response, though the members are spelled differently.
void SetTutorialState_Request::Describe(Fields& fields) {
  fields("atd", AllTutorialDisabled);
  fields("tid", TutorialId, Optional{});
  fields("lcs", LastCompletedStepId, Optional{});
  fields("lcsv", LastCompletedStepVersion, Optional{});
  fields("tc", TutorialCompleted, Optional{});
  CriticalRequest::Describe(fields);
}

// --- What is told once, at the first raid

void SetRaidTutorialDone_Response::Describe(Fields& fields) {
  fields("srtd", IsRaidTutorialDone, Optional{});
  Command_Response_Results::Describe(fields);
}

// The flag is required here but optional in the answer, under the same key.
void SetRaidTutorialDone_Request::Describe(Fields& fields) {
  fields("srtd", IsRaidTutorialDone);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
