// The section of the creature's sheet that says when it comes home from a sanctuary, and leads there.
#pragma once
#include "commands/sanctuaries/sanctuary_object.h"
#include "creatures/sheet/parts/sheet_sections.h"
#include "engine/interface/button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class CharacterSheetSanctuaryController : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  void OnEnabled() override;
  void GoToSanctuary();
  void OnStorageReceived(const Ptr<SanctuaryObject>& sanctuary, bool isOk);

  Engine::Ref<Timer> _timerText;
  Engine::Ref<Engine::Button> _goToSanctuaryButton;  // closed while the server is asked
  Ptr<SanctuaryDinoObject> _sanctuaryDino;
};

}  // namespace Zal
