// The player has beaten the boss of an isle, or passed all of it.
#pragma once
#include "engine/interface/image.h"
#include "features/isles/isle.h"
#include "fx/interface/confetti.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class PopupIsleCelebration : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleCelebration";

  // Nothing happens when the place that he has passed is none to celebrate.
  static void Celebrate(const Isle& isle, const std::string& node);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<std::string> WORDS = "words";
  static constexpr Key<Ptr<BossIsleNodeData>> BOSS = "boss";  // none at the isle's end

  void SetPopupParameters(const Parameters& parameters) override;

  void ShowBoss(const BossIsleNodeData& boss);

  Ref<Text> _title;
  Ref<PreviewImageLoader> _land, _bossIcon;  // of the one whom he has beaten
  Ref<Engine::Image> _trophyIcon;
  Ref<Text> _message;
  Ref<Confetti> _confetti;
  Ref<Button> _okButton;
};

}  // namespace Zal
