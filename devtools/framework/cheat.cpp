#include "devtools/framework/cheat.h"

#include "devtools/framework/debug_factory.h"

namespace Zal {

void TellCheatResult(const std::string& commandId, const Engine::Ptr<SfcResponse>& answer) {
  if (!DebugFactory::IsValid() || !DebugFactory::Instance().IsDebugMenuOpen()) return;
  const auto* const told = dynamic_cast<const ICommand_Response_Results*>(answer.Get());
  const std::string refusal = ": refused" + (told ? ", " + told->Result : "");
  DebugMenuPage& page = DebugFactory::Instance().Page();
  page.Tell(commandId + (!answer ? ": no answer" : HasSucceeded(answer) ? ": done" : refusal));
  page.Refresh();
}

}  // namespace Zal
