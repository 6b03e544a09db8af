#include "engine/assets/bundle_file.h"

#include <bit>
#include <zlib.h>

#include "engine/assets/image_decoder.h"

namespace Engine {

namespace {

constexpr std::string_view BEGINNING = "FXBUNDLE";
constexpr uint32_t VERSION = 1;
static_assert(std::endian::native == std::endian::little);

class Writer {
 public:
  std::string Bytes = std::string(BEGINNING);

  template <class Number>
  void operator()(const Number& number) {
    Bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
  }
  void operator()(const std::string& text) {
    (*this)(static_cast<uint32_t>(text.size()));
    Bytes += text;
  }
  template <class Item, class Pass>
  void List(const std::vector<Item>& list, Pass pass) {
    (*this)(static_cast<uint32_t>(list.size()));
    for (const Item& item : list) pass(item);
  }
};

class DamagedBundle {};

// Takes memory only for what the bytes really hold.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : _left(bytes) {
    if (Take(BEGINNING.size()) != BEGINNING) throw DamagedBundle();
  }

  template <class Number>
  void operator()(Number& number) {
    std::memcpy(&number, Take(sizeof number).data(), sizeof number);
  }
  void operator()(std::string& text) {
    uint32_t length = 0;
    (*this)(length);
    text = Take(length);
  }
  template <class Item, class Pass>
  void List(std::vector<Item>& list, Pass pass) {
    uint32_t count = 0;
    (*this)(count);
    for (uint32_t i = 0; i < count; i++) pass(list.emplace_back());
  }
  bool IsAtEnd() const { return _left.empty(); }

 private:
  std::string_view Take(size_t count) {
    if (count > _left.size()) throw DamagedBundle();
    const std::string_view taken = _left.substr(0, count);
    _left.remove_prefix(count);
    return taken;
  }
  std::string_view _left;
};

// The one list of what a bundle holds, for writing and reading.
template <class Archive>
void Pass(Archive& archive, BundleContent& content, uint32_t& version) {
  uint32_t givesAny = content.GivesAnyAsset;
  archive(version);
  archive(givesAny);
  content.GivesAnyAsset = givesAny != 0;
  archive.List(content.Assets, [&](auto& asset) {
    archive(asset.Type);
    archive(asset.Name);
    archive(asset.Facts.Width);
    archive(asset.Facts.Height);
    archive(asset.Facts.Seconds);
    archive(asset.Facts.Content);
  });
  archive.List(content.Scenes, [&](auto& scene) {
    archive(scene.Name);
    archive.List(scene.Templates, [&](auto& name) { archive(name); });
  });
}

bool IsPossible(const AssetFacts& facts) {
  const auto isSide = [](int32_t pixels) { return pixels >= 0 && pixels <= LARGEST_TEXTURE; };
  return isSide(facts.Width) && isSide(facts.Height) && facts.Seconds >= 0 && std::isfinite(facts.Seconds);
}

}  // namespace

std::string WriteBundle(BundleContent content) {
  Writer writer;
  uint32_t version = VERSION;
  Pass(writer, content, version);
  return std::move(writer.Bytes);
}

std::optional<BundleContent> ReadBundle(std::string_view bytes) {
  BundleContent content;
  uint32_t version = 0;
  try {
    Reader reader(bytes);
    Pass(reader, content, version);
    if (version != VERSION || !reader.IsAtEnd()) return std::nullopt;
  } catch (const DamagedBundle&) {
    return std::nullopt;
  }
  for (const BundledAsset& asset : content.Assets) {
    if (!IsPossible(asset.Facts)) return std::nullopt;
  }
  return content;
}

uint32_t ChecksumOf(std::string_view bytes) {
  return static_cast<uint32_t>(
      ::crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
}

}  // namespace Engine
