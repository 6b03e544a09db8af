/*
 * Registers the command that sends the player's creature bookmarks, at low criticality, and names
 * the fields of both messages. Request and answer carry the bookmarks under the same key, but only
 * the answer may leave them out.
 */
#include "commands/creatures/bookmarks.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<SetCreatureBookmark_Request> SET_CREATURE_BOOKMARK(CommandIds::SET_CREATURE_BOOKMARK,
                                                                    {.Critical = CriticalLevel::Low});
}

void SetCreatureBookmark_Response::Describe(Fields& fields) {
  fields("crbom", CreatureBookmarkResults, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetCreatureBookmark_Request::Describe(Fields& fields) {
  fields("crbom", CreatureBookMarkMap);
  ChoiceRequest::Describe(fields);
}

}  // namespace Zal
