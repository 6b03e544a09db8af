// Shows the emotes and players' badges within a text as pictures, each on its Mark. Beside the text.
#pragma once
#include <string>
#include <vector>

#include "data/records/forward.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class EmotePictures : public Engine::Component {
 public:
  static constexpr std::string_view EMOTE = "emote_";  // and its place in the tray: as the server calls it

  // What stands for an emote in a text. For one that has no picture, its words.
  static std::string Mark(const std::string& emote);
  static std::string MarkOfBadge(int64_t account, int64_t icon);
  // Plays its sound once.
  static void Play(Engine::Component& caller, const std::string& emote);
  // How many there are to choose from.
  static size_t Count();

  void Describe(Engine::Fields& fields) override { fields("_text", _text, Engine::OnSameObject{}); }

 protected:
  void OnLateFrame() override;

 private:
  struct Picture {
    std::string Shown;
    Engine::Ref<PreviewImageLoader> Image;
  };
  void Show(size_t place, const std::string& mark);

  Engine::Ref<Engine::Text> _text;
  std::vector<Picture> _pictures;
};

}  // namespace Zal
