#include "backend/web/content_bundles.h"

#include "base/support/hash_helper.h"
#include "engine/assets/bundle_file.h"

namespace Backend {

using Orvex::DigestKind;
using Orvex::HashHelper;
using Orvex::HashWriter;
using Orvex::JsonValue;

ContentBundles::ContentBundles(const Engine::Folder& content) {
  std::map<std::string, Engine::BundleContent> contents;
  for (const std::string& path : content.List()) {
    const size_t slash = path.find('/');
    if (slash == path.npos) continue;
    Engine::BundleContent& bundle = contents[path.substr(0, slash)];
    // What no file gives is made from its name.
    bundle.GivesAnyAsset = true;
    bundle.Assets.push_back({"", path.substr(path.rfind('/') + 1), {.Content = content.Read(path)}});
  }
  HashWriter version(DigestKind::Sha1);
  for (auto& [name, content] : contents) {
    Bundle& bundle = _bundles[name + ".ab"];
    bundle.Bytes = Engine::WriteBundle(std::move(content));
    bundle.Digest = HashHelper::ConvertToString(HashWriter::DigestOf(DigestKind::Sha1, bundle.Bytes));
    version.Write(name + bundle.Digest);
  }
  _digest = HashHelper::ConvertToString(version.Finish());
}

std::string ContentBundles::Version(const std::string& address) const {
  return HashHelper::ConvertToString(HashWriter::DigestOf(DigestKind::Sha1, _digest + address)).substr(0, 8);
}

JsonValue ContentBundles::Manifest(const std::string& address) const {
  JsonValue::Array entries;
  for (const auto& [file, bundle] : _bundles) {
    entries.push_back(
        JsonValue::Object{{"filename", file},
                          {"url", address + file},
                          {"checksum", bundle.Digest},
                          {"size", std::to_string(bundle.Bytes.size())},
                          {"metadata", "crc=" + std::to_string(Engine::ChecksumOf(bundle.Bytes))}});
  }
  return entries;
}

const std::string* ContentBundles::Find(const std::string& file) const {
  const auto bundle = _bundles.find(file);
  return bundle == _bundles.end() ? nullptr : &bundle->second.Bytes;
}

}  // namespace Backend
