#include "commands/account/emote_deck.h"

#include <algorithm>

#include "commands/creatures/lab_input_command_parameters.h"
#include "core/logging/log_wrapper.h"
#include "data/records/social/emote_data.h"
#include "events/emote_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Keys = LabInputCommandParameters;

namespace {
const SfcCommand<GetEmoteDeck_Request> GET_EMOTE_DECK(CommandIds::GET_EMOTE_DECK);
const SfcCommand<UpdateEmoteDeck_Request> UPDATE_EMOTE_DECK(CommandIds::UPDATE_EMOTE_DECK,
                                                            {.Critical = CriticalLevel::Low});
}  // namespace

void EmoteDeck::AddOwnedPictures() {
  PlayerSave& player = PlayerSave::Instance();
  std::vector<std::string>& ids = player.Get<EmoteDeck>().EmoteIdList;
  for (const auto& collectible : player.CollectibleSave.OwnedCollectibles()) {
    const auto emote = collectible.As<EmoteData>();
    if (!emote || emote->TypeEmote != TypeEmote::Image || ids.size() >= MAX_EMOTE_PER_DECK) continue;
    if (std::ranges::find(ids, emote->Id) == ids.end()) ids.push_back(emote->Id);
  }
}

void GetEmoteDeck_Response::Describe(Fields& fields) {
  fields("edm", EmoteDeck);
  Command_Response_Results::Describe(fields);
}

void GetEmoteDeck_Dispatcher::CommandCallBack(const Ptr<GetEmoteDeck_Response>& response) {
  if (HasSucceeded(response)) {
    PlayerSave::Instance().Set(response->EmoteDeck);
    EmoteDeck::AddOwnedPictures();
  }
  EventDelegate::FireEmoteDeckRetrieved(response);
}

void UpdateEmoteDeck_Request::Describe(Fields& fields) {
  fields("edm", EmoteDeck);
  CriticalRequest::Describe(fields);
}

Ptr<OrvexNet::SfcRequest> UpdateEmoteDeck_Dispatcher::GetCommand() {
  return Arguments().hasParam(Keys::EMOTE_DECK) ? NetworkCommand::GetCommand() : nullptr;
}

void UpdateEmoteDeck_Dispatcher::Fill(UpdateEmoteDeck_Request& request) {
  request.EmoteDeck = Arguments().getParam<std::vector<std::string>>(Keys::EMOTE_DECK);
}

void UpdateEmoteDeck_Dispatcher::CommandCallBack(const Ptr<UpdateEmoteDeck_Response>& response) {
  if (HasSucceeded(response)) return EventDelegate::FireUpdateEmoteDeckDone(response);
  LogWrapper::LogError("The emote deck wasn't kept: " + (response ? response->Result : "no answer"));
}

}  // namespace Zal
