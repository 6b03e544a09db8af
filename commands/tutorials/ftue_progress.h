// How far a player is in the first-time tutorial, as the server tells it.
#pragma once
#include <string>
#include <vector>

#include "engine/fields/fields.h"

namespace Zal {

class FtueProgress {
 public:
  void Describe(Engine::Fields& fields) {
    fields("cs", CompletedSteps);
    fields("cpl", IsComplete);
    fields("fdguid", FtueDataGuid, Engine::Optional{});
  }

  std::vector<std::string> CompletedSteps;  // GUIDs, in the order in which they were completed
  bool IsComplete = false;                  // the tutorial as a whole
  std::string FtueDataGuid;                 // the FTUEData that he plays
};

}  // namespace Zal
