// What the computer does with its creatures. The easiest opponent chooses at random; the others look for the strongest
// attack, have a badly hurt creature heal, and save who would fall.
#pragma once
#include "backend/battle/turn.h"
#include "data/records/battles/ai_name.h"

namespace Backend {

struct ComputerPlayer {
  Zal::AIName Name = Zal::AIName::Norman;
  bool MaySwap = true;

  Choice Choose(Battlefield& field, const Fighter& fighter) const;
  // Of these, the one to come to the board; there is at least one.
  Fighter* ChooseReplacement(Battlefield& field, std::vector<Fighter*> hand) const;
};

}  // namespace Backend
