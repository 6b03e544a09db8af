// Keeps at the server which creatures the player has marked, to find them again.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/choice_request.h"

namespace Zal {

class SetCreatureBookmark_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  CreatureBookmarks CreatureBookmarkResults;
};
class SetCreatureBookmark_Request : public ChoiceRequest<SetCreatureBookmark_Response> {
 public:
  void Describe(Fields& fields) override;
  CreatureBookmarks CreatureBookMarkMap;
};

}  // namespace Zal
