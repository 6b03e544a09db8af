// The section of the creature's sheet that turns DNA of a rarity into that of the creature. The player first sees how
// much would be used, then confirms; the DNA bar above fills with it. Until he has confirmed, most of what he taps to go
// elsewhere asks him first (PopupLeaveConversion).
#pragma once
#include "creatures/sheet/parts/sheet_sections.h"
#include "engine/interface/button.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class CharacterSheetGenericDnaConversion : public SheetSection {
 public:
  static constexpr const char* BLOCKER_ID = "GENERIC_DNA_CONVERSION_BLOCKER";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override;

  // His level allows it, and it isn't switched off.
  static bool IsGenericDnaFeatureAvailable();

 private:
  enum class Step { Idle, Confirming, Converting };

  void OnCreated() override;
  void OnDisabled() override;
  void ShowStep(Step step);
  void EndFlow();

  void StartConversion() { ShowStep(Step::Confirming); }
  void ConfirmConversion();
  void OnGenericDnaConversionDone(int64_t spent);
  Engine::Routine FillBar(int64_t gained);

  Engine::Ref<Engine::Text> _title, _stateText;
  Engine::Ref<ResourcePreviewLoader> _picture;
  Engine::Ref<Engine::Slider> _previewBar;  // the creature's DNA as it would be
  Engine::Ref<Engine::Button> _applyButton;
  Engine::Ref<Engine::Button> _confirmButton;
  Engine::Ref<Engine::Button> _cancelButton;

  Ptr<Creature> _creature;
  int64_t _held = 0, _toBeApplied = 0;
  Step _step = Step::Idle;
  bool _isHidden = false;  // while several fusions are prepared, or boosts are open
  InputBlock _bottomBar;   // while the DNA is being used
};

}  // namespace Zal
