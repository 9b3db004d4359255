// Runs the game's servers as a program of their own, with its console.
#pragma once

#include <gmock/gmock.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <string>

class ServerProcess {
public:
    ServerProcess(const std::string& folder, int port, const std::string& pace = "1") {
        int in[2], out[2];
        EXPECT_EQ(pipe(in) + pipe(out), 0);
        process_ = fork();
        if (process_ == 0) {
            dup2(in[0], 0), dup2(out[1], 1), dup2(out[1], 2);
            for (const int descriptor : {in[0], in[1], out[0], out[1]}) close(descriptor);
            execl(BUILD_FOLDER "/puttora", "puttora", "--serve", std::to_string(port).c_str(), "--data", folder.c_str(),
                  "--pace", pace.c_str(), nullptr);
            _exit(127);
        }
        close(in[0]), close(out[1]);
        in_ = in[1], out_ = out[0];
    }
    ~ServerProcess() {
        close(in_), close(out_);
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }
    // Reads up to and including this text. Gives up after a minute without output.
    std::string ReadUntil(const std::string& text) {
        std::string output;
        pollfd readable{out_, POLLIN};
        for (char c; output.find(text) == output.npos && poll(&readable, 1, 60'000) > 0 && read(out_, &c, 1) == 1;)
            output += c;
        return output;
    }
    // Sends a command to which the server replies "done".
    void RunCommand(const std::string& command) {
        SendCommand(command);
        EXPECT_THAT(ReadUntil("\n"), testing::HasSubstr("done"));
    }
    // Sends a command without reading the reply.
    void SendCommand(const std::string& command) { EXPECT_GT(write(in_, command.data(), command.size()), 0); }

private:
    pid_t process_;
    int in_, out_;
};

// The first of two free ports in a row, outside the range from which the system assigns ports.
inline int FirstOfTwoFreePorts() {
    const auto isFree = [](int port) {
        const int testSocket = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(static_cast<std::uint16_t>(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)}};
        const bool isBound = bind(testSocket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
        close(testSocket);
        return isBound;
    };
    int port = 10'000 + getpid() % 10'000 * 2;
    while (!isFree(port) || !isFree(port + 1)) port += 2;
    return port;
}
