// A picture of the news: the content network's, or one that code makes from its name when the network has none.
#pragma once
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class NewsPicture : public PreviewImageLoader {
 public:
  // An empty path shows nothing.
  void ShowPicture(const std::string& cdnPath);
  // As high as its picture wants to be at this width.
  void FitWidth(float width);

 private:
  void OnDisabled() override { _networkListeners.Clear(); }
  void OnLateFrame() override;
  void OnAssetLoaded(bool success, const std::string& fileName);

  std::string _path;
  float _width = 0;
  Engine::Listeners _networkListeners;
};

}  // namespace Zal
