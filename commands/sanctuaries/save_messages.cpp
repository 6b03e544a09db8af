/*
 * Ties three sanctuary requests to their command ids and names the keys of their messages. Each
 * Describe lists its own fields and then calls its base with the same Fields, so that inherited
 * ones are covered too.
 */
#include "commands/sanctuaries/save_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetSanctuarySave_Request> GET_SAVE(CommandIds::SANCTUARY_GET_PLAYER_SAVE);
const SfcCommand<SanctuaryCollectReturnedDinos_Request> COLLECT(CommandIds::SANCTUARY_COLLECT_RETURNED_DINOS);
const SfcCommand<SetSanctuaryTutorialDone_Request> TUTORIAL_DONE(CommandIds::SANCTUARY_TUTORIAL_DONE);

}  // namespace

// --- Who is away

void GetSanctuarySave_Response::Describe(Fields& fields) {
  fields("sd", DinosSave, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Who is back

void SanctuaryCollectReturnedDinos_Response::Describe(Fields& fields) {
  // A std::optional here, unlike in GetSanctuarySave_Response, so the member can tell no list from
  // an empty one.
  fields("sd", DinosSave, Optional{});
  Reward_Response::Describe(fields);
}

// --- The tutorial

void SetSanctuaryTutorialDone_Response::Describe(Fields& fields) {
  fields("hst", IsCompleted, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetSanctuaryTutorialDone_Request::Describe(Fields& fields) {
  fields("hst", IsCompleted);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
