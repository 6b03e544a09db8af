/*
 * Ties the requests for fetching and storing decks to their command ids and names the fields that
 * they carry; each Describe adds its own field and then hands on to its base class.
 */
#include "commands/creatures/decks.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetDeckList_Request> GET_DECK_LIST(CommandIds::GET_DECK_LIST);
const SfcCommand<UpdateDeckList_Request> UPDATE_DECK_LIST(CommandIds::UPDATE_DECK_LIST,
                                                          {.Critical = CriticalLevel::Low});
}  // namespace

void GetDeckList_Response::Describe(Fields& fields) {
  fields("cdl", Decks, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateDeckList_Response::Describe(Fields& fields) {
  fields("deck", InvalidDecks, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateDeckList_Request::Describe(Fields& fields) {
  // Not optional here, unlike the lists in the responses.
  fields("cdl", Decks);
  ChoiceRequest::Describe(fields);
}

}  // namespace Zal
