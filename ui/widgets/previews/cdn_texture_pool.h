// Loads the pictures of a list from the content network only while one sees them, and never more than a few at once.
// Each scroll view has one, from its first picture on:
//
//   CdnTexturePool::Show(*_picture, news->PreviewImageCDNPath);   // whenever a row is filled
#pragma once
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class CdnTexturePool : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_size", Size); }

  // Without a path the picture is emptied, and may show something else then. Outside a list it is loaded at once.
  static void Show(PreviewImageLoader& picture, const std::string& cdnPath);

  // The first ones of those that are seen count.
  int32_t Size = 12;

 private:
  struct Entry {
    Engine::Ref<PreviewImageLoader> Picture;
    std::string Path;
    bool IsLoaded = false;
  };
  void OnLateFrame() override;
  void OnDisabled() override;
  void Put(PreviewImageLoader& picture, const std::string& path);

  std::vector<Entry> _entries;
};

}  // namespace Zal
