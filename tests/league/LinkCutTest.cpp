// One visit to the league, cut after every frame and in the middle of every frame, on either side.
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>

#include "league/LeagueGame.h"

using asio::ip::tcp;

namespace {
// Hands on what game and server say, up to the frame at which it is to break.
class CutLine {
public:
    // The acceptor binds to port 0, so the system picks a free port, and this is how to learn
    // which.
    int Port() const { return acceptor_.local_endpoint().port(); }
    // After this many frames of one side, and half of the next one when `half`. Once: what comes then is whole.
    void CutAfter(int frames, bool fromServer, bool half) {
        left_ = frames;
        fromServer_ = fromServer;
        half_ = half;
        cut = false;
    }
    void Work(int server) {
        std::error_code error;
        // With nobody waiting, accept now returns an error at once instead of stopping the test.
        acceptor_.non_blocking(true);
        if (tcp::socket game(context_); !acceptor_.accept(game, error)) {
            // A new connection of the game replaces the old pair. Closing also drops half-received
            // frames, which would otherwise end up in front of the new stream.
            Close();
            game_.socket = std::move(game);
            server_.socket = tcp::socket(context_);
            // The socket still blocks here, so connecting is finished before the next line. The
            // system completes it through the listen queue, even if the server accepts only later.
            server_.socket.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(server)}, error);
            for (Side* const side : {&game_, &server_}) {
                side->socket.non_blocking(true);
                // Sends small frames at once instead of holding them back to be joined with later
                // ones.
                side->socket.set_option(tcp::no_delay(true));
            }
        }
        HandOn(game_, server_, false);
        HandOn(server_, game_, true);
    }
    // True at first, so nothing is cut until CutAfter asks for it. Still false after a visit, it
    // means that the chosen frame never came.
    bool cut = true;

private:
    struct Side {
        tcp::socket socket;
        // Bytes received from this side and not yet handed on. They may end in the middle of a
        // frame.
        std::string heard;
    };
    // Reads all that has arrived, then hands on whole frames only. Cuts are counted in frames, and
    // TCP may deliver one in pieces or several together.
    void HandOn(Side& from, Side& to, bool fromServer) {
        if (!from.socket.is_open()) return;
        char buffer[4096];
        std::error_code error;
        while (const auto size = from.socket.read_some(asio::buffer(buffer), error)) from.heard.append(buffer, size);
        std::size_t length;
        // The order of the tests matters: FrameLength may only look at a head that has arrived
        // completely.
        while (from.heard.size() >= SocketData::kHead && from.heard.size() >= (length = FrameLength(from.heard))) {
            // Only frames of the chosen side count down, and only until the cut. With `left_` at
            // 2, two frames pass and the third, which finds 0, is cut.
            if (!cut && fromServer == fromServer_ && left_-- == 0) {
                // Half is rounded down: of 25 bytes, 12 are sent and the rest is lost.
                if (half_) asio::write(to.socket, asio::buffer(from.heard, length / 2), error);
                cut = true;
                // Close has emptied `heard`, so the loop must not go on. Frames waiting behind
                // this one are lost too.
                return Close();
            }
            asio::write(to.socket, asio::buffer(from.heard, length), error);
            from.heard.erase(0, length);
        }
        // would_block only means that there is nothing more to read for now. Other errors, such as
        // the end of the stream, close both sides, so that each end notices when the other has
        // gone.
        if (error && error != asio::error::would_block) Close();
    }
    static std::size_t FrameLength(const std::string& bytes) {
        std::size_t length = 0;
        // The length has its highest byte first: 0, 0, 1, 4 gives 260. Without the cast, bytes
        // above 127 could be negative and spoil the higher bits.
        for (int i = 9; i < 13; ++i) length = length << 8 | static_cast<unsigned char>(bytes[i]);
        return SocketData::kHead + length;
    }
    void Close() {
        for (Side* const side : {&game_, &server_}) {
            // Assigning a fresh socket closes the old one and leaves an object that can connect
            // again.
            side->socket = tcp::socket(context_);
            side->heard.clear();
        }
    }

    // Declared first, because the acceptor and the sockets are built on it and must be destroyed
    // before it.
    asio::io_context context_;
    tcp::acceptor acceptor_{context_, {asio::ip::address_v4::loopback(), 0}};
    Side game_{tcp::socket(context_), {}}, server_{tcp::socket(context_), {}};
    int left_ = 0;
    bool fromServer_ = false, half_ = false;
};

class LinkCut : public LeagueGame {
protected:
    LinkCut() {
        ThePorts().OwnGameServer = [this] { return "127.0.0.1:" + std::to_string(line.Port()); };
    }
    void Frame(double seconds = 0.02) override {
        Scene::RunFrame(seconds);
        // The line works on both sides of the server's turn, so that an answer need not wait for
        // the next frame.
        line.Work(server->Port());
        server->Work();
        line.Work(server->Port());
    }
    void Visit() {
        Login();
        LG::Network().SendChangeName("Visitor " + std::to_string(++visits_), nullptr);
        Pass(0.2, 0.02);
        server->Order("give 1:1:500");
        Pass(0.1, 0.02);
        for (const char* icon : {"2", "3"}) {
            LG::Data().SetIcon(icon);
            LG::Network().SendChangeIcon(icon, nullptr);
        }
        LG::Data().SetCountry(ConfCountryEnum::DE);
        LG::Network().SendChangeCountry(static_cast<int>(ConfCountryEnum::DE), nullptr);
        Pass(0.2, 0.02);
    }
    CutLine line;

private:
    int visits_ = 0;
};
}  // namespace

TEST_F(LinkCut, LeavesThePlayerInTheLeagueOrAtItsDoor) {
    int cuts = 0, inLeague = 0;
    for (const bool fromServer : {false, true}) {
        for (const bool half : {false, true}) {
            // Starts with the very first frame and moves the cut back by one each round. There is
            // no fixed limit: the first visit that ends uncut ends the loop.
            for (int frames = 0;; ++frames) {
                line.CutAfter(frames, fromServer, half);
                Visit();
                Pass(70);
                if (!line.cut) break;  // the visit has no more frames
                ++cuts;
                const std::string where = std::to_string(frames) + (half ? " and a half" : "") +
                                          (fromServer ? " of the server" : " of the game");
                const auto events = Events();
                const auto tips =
                    std::ranges::count_if(events, [](const auto& event) { return event.starts_with("tip"); });
                if (LG::Login().nowScene() == Scenes::League) {
                    const auto player = server->Find(LG::Data().UpdateData().role().uid());
                    // Stops the test here, since the comparisons below read through `player`.
                    ASSERT_TRUE(player) << where;
                    EXPECT_TRUE(Equal(LG::Data().UpdateData(), player->records))
                        << where << "\n"
                        << LogText(LG::Data().UpdateData()) << "\n"
                        << LogText(player->records);
                    EXPECT_TRUE(Equal(LG::Data().UpdateListData(), player->lists)) << where;
                    EXPECT_EQ(tips, 0) << where;
                    ++inLeague;
                } else {
                    EXPECT_EQ(tips, 1) << where;
                }
                EXPECT_FALSE(IsMasked()) << where;
                LG::Login().GoToLoading();
                Events();
                // The line cuts only once for each CutAfter, so this login runs over a whole
                // connection and has to succeed.
                EXPECT_TRUE(Login()) << where << ": the next press";
                LG::Login().GoToLoading();
                Events();
            }
            LG::Login().GoToLoading();
            Events();
        }
    }
    // Guards against a test that passes because hardly anything was cut, or because the game
    // nearly always gave up.
    EXPECT_GT(cuts, 30);
    EXPECT_GT(inLeague, cuts / 2);
}
