// The player's teams, and the emotes that he takes into battles.
#include "backend/player/decks.h"

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "commands/account/emote_deck.h"
#include "commands/creatures/decks.h"
#include "commands/creatures/team_places.h"

namespace Backend {

using namespace Zal;

namespace {

// Why a team can't be kept; none when it can.
const char* FaultOf(const CreatureDeck& deck, Account& player) {
  constexpr size_t MOST = 1000, LONGEST_ID = 200;
  const Decks& known = player.Get<Decks>();
  const Creatures& creatures = player.Get<Creatures>();
  if (!deck.GetContext()) return CommandResults::INPUT_INVALID;
  // A team that is already kept can still be changed when the 1000 places are full, or when its
  // sub-id is over 200 characters long. Only a team that Find doesn't know is turned away here.
  if ((known.All.size() >= MOST || deck.DeckSubId.size() > LONGEST_ID) &&
      !known.Find(deck.DeckContext, deck.DeckSubId))
    return CommandResults::INPUT_INVALID;
  // This comes before the loop because the count below walks the whole list again for each entry.
  if (deck.CreatureList.size() > CreatureDeck::MAX_CREATURE_PER_DECK) return CommandResults::INPUT_INVALID;
  for (const std::string& species : deck.CreatureList) {
    // Gaps skip both checks below, so a team that may have them can hold several empty entries
    // without being called a duplicate.
    if (species.empty() && MayHaveGaps(deck)) continue;
    if (!creatures.Find(species)) return CommandResults::CREATURE_NOT_OWNED;
    // The count includes the entry itself, so 1 is normal and 2 means that the species stands in
    // the team twice.
    if (std::ranges::count(deck.CreatureList, species) > 1)
      return CommandResults::INVALID_CREATURE_DUPLICATED;
  }
  return nullptr;
}

// A team with a fault doesn't stop the others: its fault goes into the answer under its context,
// and the loop goes on to the next team. A null entry, however, refuses the request.
void Keep(Session& session, const UpdateDeckList_Request& request, UpdateDeckList_Response& answer) {
  for (const Ptr<CreatureDeck>& deck : request.Decks) {
    if (!deck) throw Refused(CommandResults::INPUT_INVALID);
    if (const char* const fault = FaultOf(*deck, *session.Player)) {
      answer.InvalidDecks[deck->DeckContext] = fault;
    } else {
      session.Player->Get<Decks>().Put(deck);
    }
  }
  session.Player->Did(HoldingsChanged());
}

struct Emotes : EmoteDeck {
  static constexpr const char* KIND = "emotes";
};

// The list is replaced only after every emote has passed, so a refusal leaves the earlier emotes
// as they were. An empty list passes and clears them.
void KeepEmotes(Session& session, const UpdateEmoteDeck_Request& request, UpdateEmoteDeck_Response&) {
  const Collectibles& collectibles = session.Player->Get<Collectibles>();
  for (const std::string& emote : request.EmoteDeck) {
    if (!collectibles.Has(emote)) throw Refused(CommandResults::COLLECTIBLE_NOT_OWNED);
    if (std::ranges::count(request.EmoteDeck, emote) > 1) throw Refused(CommandResults::INPUT_INVALID);
  }
  session.Player->Get<Emotes>().EmoteIdList = request.EmoteDeck;
}

}  // namespace

const Area DECKS([](CommandTable& commands) {
  commands.Add<GetDeckList_Request>(
      [](Session& session, const GetDeckList_Request&, GetDeckList_Response& answer) {
        answer.Decks = session.Player->Get<Decks>().All;
      });
  commands.Add<UpdateDeckList_Request>(&Keep);
  commands.Add<GetEmoteDeck_Request>(
      [](Session& session, const GetEmoteDeck_Request&, GetEmoteDeck_Response& answer) {
        answer.EmoteDeck = session.Player->Get<Emotes>();
      });
  commands.Add<UpdateEmoteDeck_Request>(&KeepEmotes);
});
const Area DECK_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Decks, Emotes>(); });
});

}  // namespace Backend
