// Takes back the player's whole progress. Neither the game nor the backend uses it.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class ResetSaveResponse : public SfcResponse {};
class ResetSave : public SfcRequestFor<ResetSaveResponse> {
 public:
  void Describe(Fields& fields) override;
};

}  // namespace Zal
