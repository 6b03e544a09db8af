// Says on the main menu, and on the pages over it, that a friend wants to fight, also over chats and profiles; only what needs
// an answer of its own comes first, and rewards, and a raid's lobby. The player answers here.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ChallengeBanner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Refresh();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _challengerName, _question;
  Engine::Ref<Engine::Button> _acceptButton, _rejectButton;
};

}  // namespace Zal
