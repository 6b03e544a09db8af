// A picture as wide as the text around it, as news, events and the battle pass have them.
#pragma once
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class NewsPicture : public PreviewImageLoader {
 public:
  void Describe(Engine::Fields& fields) override;

  // An empty path shows nothing, but a former picture that is still on its way comes.
  void ShowPicture(const std::string& cdnPath);
  // As high as its picture wants to be at this width, up to a share of it. Of a higher land, only what is around its horizon
  // is shown; a head or a thing, which has nothing around it, is shown whole.
  void FitWidth(float width, float highest = 0.5f);

 private:
  void OnLateFrame() override;

  float _width = 0, _highest = 0;
};

}  // namespace Zal
