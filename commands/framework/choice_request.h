// The base of critical requests that save what the player has chosen, such as a team. The last one counts, also when it
// says the same as an earlier one.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class IChoiceRequest {
 public:
  virtual ~IChoiceRequest() = default;
};
template <class Response>
class ChoiceRequest : public CriticalRequest<Response>, public IChoiceRequest {};

}  // namespace Zal
