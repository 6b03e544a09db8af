// How a species is built, read from its data: its family gives the body, the words in its name give colours,
// those in its own and its family's name what grows on it, its size how large it is. So every species looks
// like itself everywhere, and a new one needs no picture.
#pragma once
#include "data/records/creatures/creature_static_data.h"
#include "engine/math/vector.h"

namespace Zal {

enum class Posture { Walks, Stands, Flies, Crawls };

// A skin has the same body in other colours.
enum class FigureLook { Usual, Skin };

struct FigurePlan {
  Zal::Posture Posture = Zal::Posture::Walks;
  float Size = 1;
  float Bulk = 1;  // how heavy it is for its size
  Engine::Colour Back, Belly, Accent;
  bool HasHorns = false, HasTusks = false, HasQuills = false, HasFins = false, HasEars = false,
       HasPlates = false, HasMoss = false, HasJaw = false, HasFur = false;
  bool Glows = false;     // in the dark
  bool IsRanger = false;  // with a hat and a scarf
  bool HasEyes = true;

  static FigurePlan Of(const CreatureStaticData& species, FigureLook look = FigureLook::Usual);
  // Of the game's mascot, which no other creature looks like, also before there is any data.
  static FigurePlan OfMascot();
  // Of a creature whose looks this version doesn't have: no more than its shadow.
  static FigurePlan OfUnknown();
};

}  // namespace Zal
