// How far the player is with recycling DNA today, as the server last told it:
//
//   PlayerSave::Instance().Get<RecyclingSave>().NbRecycling
#pragma once
#include <string>
#include <unordered_map>

#include "engine/fields/fields.h"

namespace Zal {

struct RecyclingSave : Engine::Object {
  void Describe(Engine::Fields& fields) override {
    using Engine::Optional;
    fields("nrecy", NbRecycling, Optional{});
    fields("lrect", LastRecyclingTime, Optional{});
    fields("hsrec", HasSeenRecyclingPopup, Optional{});
    fields("hspp", HasSeenPrestigePopup, Optional{});
    fields("nberec", NbExtraBought, Optional{});
    fields("cnberec", CurrentNbExtraRecycling, Optional{});
    fields("nbrec", CreaturesRecycledMap, Optional{});
  }

  int64_t NbRecycling = 0;
  int64_t LastRecyclingTime = 0;  // milliseconds since 1970
  bool HasSeenRecyclingPopup = false;
  bool HasSeenPrestigePopup = false;
  int64_t NbExtraBought = 0;
  int64_t CurrentNbExtraRecycling = 0;                            // that may be made besides the usual ones
  std::unordered_map<std::string, int32_t> CreaturesRecycledMap;  // how often, by species
};

}  // namespace Zal
