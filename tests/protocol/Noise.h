// Damaged streams of frames, for tests of both ends of the connection. FRAMES=1000000 ./test noise runs longer.
#pragma once

#include <malloc.h>

#include <cstdlib>
#include <random>

#include "protocol/Messages.h"
#include "protocol/SocketData.h"

inline int NoiseFrameCount() {
    const char* const framesText = std::getenv("FRAMES");
    return framesText ? std::atoi(framesText) : 20'000;
}

// Heap memory in use, in bytes.
inline std::size_t HeapBytesInUse() { return mallinfo2().uordblks + mallinfo2().hblkhd; }

// Makes streams of a few frames, most of which are damaged in some way.
class Noise {
public:
    std::string MakeStream() {
        std::string stream;
        for (int frames = 1 + RandomBelow(5); frames > 0; --frames) stream += DamageSometimes(MakeFrame());
        return stream;
    }
    int RandomBelow(int end) { return static_cast<int>(random_() % static_cast<unsigned>(end)); }

private:
    std::string RandomBytes(int count) {
        std::string bytes(static_cast<std::size_t>(count), '\0');
        for (char& byte : bytes) byte = static_cast<char>(random_());
        return bytes;
    }
    std::string MakeFrame() {
        static const std::string bomb = [] {
            std::string packed = SocketData::Compress(std::string(100 << 20, 'a'));
            packed.shrink_to_fit();
            return packed;
        }();
        const int ids = proto::MsgId_descriptor()->value_count();
        SocketData frame{proto::MsgId_descriptor()->value(RandomBelow(ids))->number(), 0, RandomBytes(RandomBelow(40))};
        if (RandomBelow(10) == 0) frame.pbByteDatas = std::string(2000, 'x');
        std::string wire = frame.ToWire();
        if (RandomBelow(200) == 0) {  // a frame that unpacks to 100 MB
            wire = std::string("\x08\0\0\0\1\0\0\0\0", 9);
            for (const int shift : {24, 16, 8, 0}) wire += static_cast<char>(bomb.size() >> shift);
            wire += bomb;
        }
        return wire;
    }
    std::string DamageSometimes(std::string wire) {
        switch (RandomBelow(7)) {
            case 0:
                wire[static_cast<std::size_t>(RandomBelow(static_cast<int>(wire.size())))] =
                    static_cast<char>(random_());
                break;
            case 1: wire.resize(static_cast<std::size_t>(RandomBelow(static_cast<int>(wire.size())))); break;
            case 2: wire.erase(0, static_cast<std::size_t>(RandomBelow(12))); break;
            case 3: wire.insert(9, RandomBytes(4)); break;          // a random length
            case 4: wire.replace(9, 4, "\x7f\xff\xff\xff"); break;  // claims more bytes than will ever arrive
            case 5: wire += RandomBytes(RandomBelow(3000)); break;
            default: break;  // the frame stays undamaged
        }
        return wire;
    }

    std::minstd_rand random_{std::random_device{}()};
};
