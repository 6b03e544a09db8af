#include "engine/video/video_file.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/assets/image_decoder.h"
#include "engine/files/file.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace Engine {

namespace {

// --- What the library gives, freed with its owner

template <auto FREE>
struct Freed {
  template <class T>
  void operator()(T* object) const {
    FREE(&object);
  }
};
using Codec = std::unique_ptr<AVCodecContext, Freed<&avcodec_free_context>>;
using Decoded = std::unique_ptr<AVFrame, Freed<&av_frame_free>>;  // a picture, or a piece of sound
using Packet = std::unique_ptr<AVPacket, Freed<&av_packet_free>>;
using Input = std::unique_ptr<AVFormatContext, Freed<&avformat_close_input>>;

struct ScalerFreed {
  void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
using Scaler = std::unique_ptr<SwsContext, ScalerFreed>;

constexpr AVRational MILLISECONDS{1, 1000};
constexpr int CHANNELS = 2;

[[noreturn]] void Fail(const std::string& what, const std::string& path, int code) {
  char reason[AV_ERROR_MAX_STRING_SIZE] = {};
  av_strerror(code, reason, sizeof reason);
  const std::string message = what + " \"" + path + "\": " + reason;
  // A file that may not grow further is as good as a full disk.
  if (code == AVERROR(ENOSPC) || code == AVERROR(EDQUOT) || code == AVERROR(EFBIG)) throw DiskFull(message);
  throw FileError(message);
}

int Written(int result, const std::string& path) {
  return result >= 0 ? result : (Fail("Can't write the video", path, result), 0);
}
int Read(int result, const std::string& path) {
  return result >= 0 ? result : (Fail("Can't read the video", path, result), 0);
}

// What matters is told by our errors.
const int QUIET = (av_log_set_level(AV_LOG_QUIET), 0);

}  // namespace

// --- Writing

struct VideoWriter::File {
  struct Track {
    AVStream* Stream = nullptr;
    Codec Encoder;
    Decoded Frame;
  };

  explicit File(std::string path) : Path(std::move(path)) {
    Written(avformat_alloc_output_context2(&Format, nullptr, "mp4", Path.c_str()), Path);
  }
  ~File() {
    if (Format->pb) avio_closep(&Format->pb);
    avformat_free_context(Format);
    std::error_code ignored;
    if (!IsFinished) std::filesystem::remove(Path, ignored);
  }

  // The encoder's settings are given before it opens.
  Track AddTrack(const AVCodec* codec, const auto& set) {
    if (!codec) throw FileError("Can't write the video \"" + Path + "\": there is no encoder for it.");
    Track track;
    track.Encoder.reset(avcodec_alloc_context3(codec));
    track.Stream = avformat_new_stream(Format, nullptr);
    track.Frame.reset(av_frame_alloc());
    set(*track.Encoder);
    if (Format->oformat->flags & AVFMT_GLOBALHEADER) track.Encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    Written(avcodec_open2(track.Encoder.get(), codec, nullptr), Path);
    Written(avcodec_parameters_from_context(track.Stream->codecpar, track.Encoder.get()), Path);
    track.Stream->time_base = track.Encoder->time_base;
    return track;
  }

  // None for a frame is the track's end.
  void Encode(Track& track, const AVFrame* frame) {
    Written(avcodec_send_frame(track.Encoder.get(), frame), Path);
    for (;;) {
      const int result = avcodec_receive_packet(track.Encoder.get(), Packet.get());
      if (result == AVERROR(EAGAIN) || result == AVERROR_EOF) return;
      Written(result, Path);
      av_packet_rescale_ts(Packet.get(), track.Encoder->time_base, track.Stream->time_base);
      Packet->stream_index = track.Stream->index;
      Written(av_interleaved_write_frame(Format, Packet.get()), Path);
    }
  }

  // Sound goes to the encoder in pieces of its own size, of which the last one may be shorter.
  void EncodeSound(size_t count) {
    AVFrame& frame = *Sound.Frame;
    frame.nb_samples = int(count);
    Written(av_frame_make_writable(&frame), Path);
    for (int channel = 0; channel < CHANNELS; channel++) {
      auto* const samples = reinterpret_cast<float*>(frame.data[channel]);
      for (size_t i = 0; i < count; i++) samples[i] = Waiting[i * CHANNELS + size_t(channel)];
    }
    frame.pts = Samples;
    Samples += int64_t(count);
    Waiting.erase(Waiting.begin(), Waiting.begin() + std::ptrdiff_t(count * CHANNELS));
    Encode(Sound, &frame);
  }

  const std::string Path;
  AVFormatContext* Format = nullptr;
  Track Pictures, Sound;  // there is no encoder of a track that the video doesn't have
  Engine::Packet Packet{av_packet_alloc()};
  Engine::Scaler Scaler;
  int64_t LastTime = -1;       // of a picture, in milliseconds
  int64_t Samples = 0;         // encoded ones
  std::vector<float> Waiting;  // samples that are too few yet
  bool IsFinished = false;
};

namespace {

void SetPictures(AVCodecContext& encoder, int width, int height) {
  encoder.width = width;
  encoder.height = height;
  encoder.pix_fmt = AV_PIX_FMT_YUV420P;
  encoder.time_base = MILLISECONDS;
  encoder.framerate = {30, 1};
  encoder.gop_size = 60;
  encoder.thread_count = 2;  // the game needs the others
  if (encoder.codec_id != AV_CODEC_ID_H264) return void(encoder.bit_rate = 6'000'000);
  // Quick rather than small: the game runs beside it.
  av_opt_set(encoder.priv_data, "preset", "superfast", 0);
  av_opt_set(encoder.priv_data, "crf", "21", 0);
}

void SetSound(AVCodecContext& encoder) {
  encoder.sample_rate = Sound::RATE;
  encoder.sample_fmt = AV_SAMPLE_FMT_FLTP;
  encoder.bit_rate = 128'000;
  encoder.time_base = {1, Sound::RATE};
  av_channel_layout_default(&encoder.ch_layout, CHANNELS);
}

}  // namespace

VideoWriter::VideoWriter(std::string path, int width, int height, Tracks tracks)
    : _file(std::make_unique<File>(std::move(path))) {
  File& file = *_file;
  std::filesystem::create_directories(std::filesystem::path(file.Path).parent_path());
  const AVCodec* const usual = avcodec_find_encoder_by_name("libx264");
  file.Pictures = file.AddTrack(usual ? usual : avcodec_find_encoder(AV_CODEC_ID_MPEG4),
                                [&](AVCodecContext& encoder) { SetPictures(encoder, width, height); });
  AVFrame& frame = *file.Pictures.Frame;
  frame.width = width;
  frame.height = height;
  frame.format = AV_PIX_FMT_YUV420P;
  Written(av_frame_get_buffer(&frame, 0), file.Path);
  file.Scaler.reset(sws_getContext(width, height, AV_PIX_FMT_RGBA, width, height, AV_PIX_FMT_YUV420P,
                                   SWS_FAST_BILINEAR, nullptr, nullptr, nullptr));
  if (tracks == Tracks::PicturesAndSound) {
    file.Sound = file.AddTrack(avcodec_find_encoder(AV_CODEC_ID_AAC), &SetSound);
    AVFrame& sound = *file.Sound.Frame;
    sound.nb_samples = file.Sound.Encoder->frame_size;
    sound.format = AV_SAMPLE_FMT_FLTP;
    sound.sample_rate = Sound::RATE;
    av_channel_layout_default(&sound.ch_layout, CHANNELS);
    Written(av_frame_get_buffer(&sound, 0), file.Path);
  }
  Written(avio_open(&file.Format->pb, file.Path.c_str(), AVIO_FLAG_WRITE), file.Path);
  Written(avformat_write_header(file.Format, nullptr), file.Path);
}

VideoWriter::~VideoWriter() = default;

void VideoWriter::AddPicture(const Picture& picture, double time) {
  File& file = *_file;
  AVFrame& frame = *file.Pictures.Frame;
  Written(av_frame_make_writable(&frame), file.Path);
  const uint8_t* const rows[] = {picture.Row(0)};
  const int widths[] = {picture.Width() * 4};
  sws_scale(file.Scaler.get(), rows, widths, 0, picture.Height(), frame.data, frame.linesize);
  file.LastTime = std::max(int64_t(std::llround(time * 1000)), file.LastTime + 1);
  frame.pts = file.LastTime;
  file.Encode(file.Pictures, &frame);
}

void VideoWriter::AddSound(std::span<const float> stereo) {
  File& file = *_file;
  if (!file.Sound.Encoder) return;
  file.Waiting.insert(file.Waiting.end(), stereo.begin(), stereo.end());
  const auto piece = size_t(file.Sound.Encoder->frame_size);
  while (file.Waiting.size() >= piece * CHANNELS) file.EncodeSound(piece);
}

void VideoWriter::Finish() {
  File& file = *_file;
  file.Encode(file.Pictures, nullptr);
  if (file.Sound.Encoder) {
    if (!file.Waiting.empty()) file.EncodeSound(file.Waiting.size() / CHANNELS);
    file.Encode(file.Sound, nullptr);
  }
  Written(av_write_trailer(file.Format), file.Path);
  Written(avio_closep(&file.Format->pb), file.Path);
  file.IsFinished = true;
}

// --- Reading

struct VideoReader::File {
  File(std::string path, AVMediaType kind) : Path(std::move(path)) {
    AVFormatContext* format = nullptr;
    Read(avformat_open_input(&format, Path.c_str(), nullptr, nullptr), Path);
    Format.reset(format);
    Read(avformat_find_stream_info(format, nullptr), Path);
    const AVCodec* codec = nullptr;
    Track = av_find_best_stream(format, kind, -1, -1, &codec, 0);
    if (Track < 0) return;
    Decoder.reset(avcodec_alloc_context3(codec));
    Read(avcodec_parameters_to_context(Decoder.get(), Stream().codecpar), Path);
    Read(avcodec_open2(Decoder.get(), codec, nullptr), Path);
  }
  const AVStream& Stream() const { return *Format->streams[Track]; }

  // The next picture or piece of sound of the track; false at its end.
  bool Decode() {
    for (;;) {
      const int result = avcodec_receive_frame(Decoder.get(), Frame.get());
      if (result >= 0) return true;
      if (result == AVERROR_EOF) return false;
      if (result != AVERROR(EAGAIN)) Read(result, Path);
      Feed();
    }
  }
  void Feed() {
    for (;;) {
      // A file that breaks off ends there.
      if (av_read_frame(Format.get(), Packet.get()) < 0)
        return void(avcodec_send_packet(Decoder.get(), nullptr));
      const bool isOurs = Packet->stream_index == Track;
      const int result = isOurs ? avcodec_send_packet(Decoder.get(), Packet.get()) : 0;
      av_packet_unref(Packet.get());
      Read(result, Path);
      if (isOurs) return;
    }
  }

  const std::string Path;
  Input Format;
  int Track = -1;
  Codec Decoder;
  Engine::Scaler Scaler;
  Decoded Frame{av_frame_alloc()};
  Engine::Packet Packet{av_packet_alloc()};
};

VideoReader::VideoReader(std::string path)
    : _file(std::make_unique<File>(std::move(path), AVMEDIA_TYPE_VIDEO)) {
  const bool isUsable =
      _file->Decoder && Width() > 0 && Height() > 0 && std::max(Width(), Height()) <= LARGEST_TEXTURE;
  if (!isUsable) throw FileError("There are no pictures in the video \"" + _file->Path + "\".");
}

VideoReader::~VideoReader() = default;

int VideoReader::Width() const { return _file->Decoder->width; }
int VideoReader::Height() const { return _file->Decoder->height; }
double VideoReader::Length() const { return double(_file->Format->duration) / AV_TIME_BASE; }

std::optional<double> VideoReader::Next(Texture& picture) {
  if (!_file->Decode()) return std::nullopt;
  const AVFrame& frame = *_file->Frame;
  const int width = Width(), height = Height();
  SwsContext* const scaler =
      sws_getCachedContext(_file->Scaler.release(), frame.width, frame.height, AVPixelFormat(frame.format),
                           width, height, AV_PIX_FMT_RGBA, SWS_FAST_BILINEAR, nullptr, nullptr, nullptr);
  _file->Scaler.reset(scaler);
  if (!scaler) throw FileError("The pictures of the video \"" + _file->Path + "\" can't be shown.");
  picture.Width = width;
  picture.Height = height;
  picture.Version++;
  picture.Pixels.resize(size_t(width) * size_t(height) * 4);
  uint8_t* const rows[] = {picture.Pixels.data()};
  const int widths[] = {width * 4};
  sws_scale(scaler, frame.data, frame.linesize, 0, frame.height, rows, widths);
  return double(std::max<int64_t>(frame.best_effort_timestamp, 0)) * av_q2d(_file->Stream().time_base);
}

void VideoReader::GoToStart() {
  Read(av_seek_frame(_file->Format.get(), _file->Track, 0, AVSEEK_FLAG_BACKWARD), _file->Path);
  avcodec_flush_buffers(_file->Decoder.get());
}

Ptr<Sound> VideoReader::ReadSound(const std::string& path) {
  constexpr size_t MOST = size_t(Sound::RATE) * 600;
  File file(path, AVMEDIA_TYPE_AUDIO);
  if (!file.Decoder || file.Decoder->sample_rate != Sound::RATE ||
      file.Decoder->sample_fmt != AV_SAMPLE_FMT_FLTP)
    return nullptr;
  const Ptr<Sound> sound = New<Sound>();
  const auto toSample = [](float level) { return int16_t(std::clamp(level, -1.0f, 1.0f) * Sound::FULL); };
  while (sound->Samples.size() < MOST && file.Decode()) {
    const auto* const left = reinterpret_cast<const float*>(file.Frame->data[0]);
    const bool isStereo = file.Frame->ch_layout.nb_channels > 1;
    const auto* const right = isStereo ? reinterpret_cast<const float*>(file.Frame->data[1]) : left;
    for (int i = 0; i < file.Frame->nb_samples; i++)
      sound->Samples.push_back({toSample(left[i]), toSample(right[i])});
  }
  return sound;
}

}  // namespace Engine
