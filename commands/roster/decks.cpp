/*
 * Fetches the player's teams and sends back changed ones. Fetched decks go into PlayerSave and
 * then an event is raised; for an update, the decks come from the command's arguments, and the
 * answer only leads to log entries and an event. Both events are raised after failures too, so
 * that whoever waits for them can go on.
 */
#include "commands/roster/decks.h"

#include "commands/creatures/lab_input_command_parameters.h"
#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/game_state.h"
#include "session/player/player_save.h"

namespace Zal {

using Keys = LabInputCommandParameters;

namespace {
const SfcCommand<GetDeckList_Request> GET_DECK_LIST(CommandIds::GET_DECK_LIST);
const SfcCommand<UpdateDeckList_Request> UPDATE_DECK_LIST(CommandIds::UPDATE_DECK_LIST,
                                                          {.Critical = CriticalLevel::Low});
}  // namespace

void GetDeckList_Response::Describe(Fields& fields) {
  fields("cdl", Decks, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetDeckList_Dispatcher::CommandCallBack(const Ptr<GetDeckList_Response>& response) {
  if (HasSucceeded(response)) {
    // Before the event, whose listeners may read the decks from PlayerSave. After a failure, what
    // is there stays.
    for (const Ptr<CreatureDeck>& deck : response->Decks) PlayerSave::Instance().AddCreatureDeck(deck);
  }
  EventDelegate::FireDeckListRetrieved(response);
}

void UpdateDeckList_Response::Describe(Fields& fields) {
  // A map, not a list: its keys are the refused decks and its values the codes.
  fields("deck", InvalidDecks, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateDeckList_Request::Describe(Fields& fields) {
  fields("cdl", Decks);
  CriticalRequest::Describe(fields);
}

UpdateDeckList_Dispatcher::UpdateDeckList_Dispatcher(const CommandServices& services)
    : NetworkCommand(
          services, CommandIds::UPDATE_DECK_LIST,
          {.Repeated = RepeatedAnswers::HandleAfterStartUp, .RepeatedInState = GameState::MainMenu}) {}

Ptr<OrvexNet::SfcRequest> UpdateDeckList_Dispatcher::GetCommand() {
  // Null stops the command. Only the parameter's presence counts, so a list that is there but
  // empty still goes on to the base.
  return Arguments().hasParam(Keys::DECK_LIST) ? NetworkCommand::GetCommand() : nullptr;
}

void UpdateDeckList_Dispatcher::Fill(UpdateDeckList_Request& request) {
  // Takes the list as it is, without a check of its own; GetCommand has made sure of the
  // parameter.
  request.Decks = Arguments().getParam<std::vector<Ptr<CreatureDeck>>>(Keys::DECK_LIST);
}

void UpdateDeckList_Dispatcher::CommandCallBack(const Ptr<UpdateDeckList_Response>& response) {
  // Tests for an answer rather than for success, so that refused decks are logged even when the
  // result is a failure.
  if (response) {
    for (const auto& [deck, code] : response->InvalidDecks) {
      LogWrapper::LogError("Update Deck: " + deck + " Failed error: " + code.ToText());
    }
  }
  EventDelegate::FireUpdateDeckListDone(response);
}

}  // namespace Zal
