/*
 * Encrypts texts with AES-256 in GCM mode through OpenSSL, and gives a text back only if its proof
 * fits. Both directions share one layout, so the nonce and proof travel with the text and the key
 * is all that the reader needs besides. A failure to encrypt throws, while anything that can't be
 * decrypted answers none.
 */
#include "base/support/authenticated_cipher.h"

#include <climits>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "base/support/hash_helper.h"
#include "engine/core/error.h"

namespace Orvex {

namespace {

// The encrypted form: a random number used once, the proof that nothing was changed, the encrypted text.
constexpr size_t NONCE_SIZE = 12, PROOF_SIZE = 16, PREFIX_SIZE = NONCE_SIZE + PROOF_SIZE;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

const uint8_t* BytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
uint8_t* BytesOf(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

void Check(bool succeeded) {
  if (!succeeded) throw Engine::InvalidOperation("The text can't be encrypted.");
}

std::vector<uint8_t> KeyFrom(std::string_view digits) {
  try {
    std::vector<uint8_t> key = HashHelper::ConvertFromString(digits);
    // Two digits make a byte, so 64 digits give the 32 bytes of an AES-256 key. A wrong length
    // falls through to the same error as a wrong digit.
    if (key.size() == AuthenticatedCipher::KEY_SIZE) return key;
  } catch (const Engine::FormatError&) {
    // Its message would show the key.
  }
  throw Engine::FormatError("An encryption key must be 64 hexadecimal digits.");
}

}  // namespace

AuthenticatedCipher::AuthenticatedCipher(std::string_view key) : _key(KeyFrom(key)) {}

std::string AuthenticatedCipher::Encrypt(std::string_view text) const {
  // OpenSSL takes the length as an int.
  Check(text.size() <= INT_MAX);
  // GCM doesn't pad: a text of 5 bytes gives 12 + 16 + 5 = 33, with the text from byte 28.
  std::string encrypted(PREFIX_SIZE + text.size(), '\0');
  uint8_t* bytes = BytesOf(encrypted);
  // Must be new for each text, since GCM loses its protection when a nonce repeats under one key.
  // Its 12 bytes are the mode's default length, so none is set.
  Check(RAND_bytes(bytes, NONCE_SIZE) == 1);

  const Context context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  int size = 0;
  Check(EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, _key.data(), bytes) == 1);
  Check(EVP_EncryptUpdate(context.get(), bytes + PREFIX_SIZE, &size, BytesOf(text),
                          static_cast<int>(text.size())) == 1);
  // Adds no bytes in this mode but completes the proof, which can be fetched only afterwards.
  Check(EVP_EncryptFinal_ex(context.get(), bytes + PREFIX_SIZE + size, &size) == 1);
  Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, PROOF_SIZE, bytes + NONCE_SIZE) == 1);
  return encrypted;
}

std::optional<std::string> AuthenticatedCipher::Decrypt(std::string_view encrypted) const {
  // Without the lower bound, the subtraction below would wrap around to a huge size.
  if (encrypted.size() < PREFIX_SIZE || encrypted.size() > INT_MAX) return std::nullopt;
  // A copy, because the call that sets the proof takes a pointer to non-const.
  std::string proof(encrypted.substr(NONCE_SIZE, PROOF_SIZE));
  std::string text(encrypted.size() - PREFIX_SIZE, '\0');

  const Context context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  int size = 0;
  // The order matters: the last call compares the proof, which must be set by then. The first
  // failure skips the rest.
  const bool isWhole =
      EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, _key.data(), BytesOf(encrypted)) == 1 &&
      EVP_DecryptUpdate(context.get(), BytesOf(text), &size, BytesOf(encrypted) + PREFIX_SIZE,
                        static_cast<int>(text.size())) == 1 &&
      EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, PROOF_SIZE, proof.data()) == 1 &&
      EVP_DecryptFinal_ex(context.get(), BytesOf(text) + size, &size) == 1;
  // The text was filled in before the proof was compared, so it may leave only after all steps
  // succeeded.
  return isWhole ? std::optional(std::move(text)) : std::nullopt;
}

}  // namespace Orvex
