/*
 * A tiny web server for tests, good for a single connection. The constructor opens a local port
 * and starts a thread that gathers the request and then replies or waits for the client to hang
 * up. Read `request` only once the reply has arrived, as the thread fills it until then.
 */
#pragma once
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>

// Answers one request with a fixed text, or with silence.
class OneAnswer {
public:
    explicit OneAnswer(std::string answer) {
        mSocket = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        // The port was left at 0, so the system picks a free one, and getsockname tells which.
        bind(mSocket, reinterpret_cast<sockaddr*>(&address), length);
        getsockname(mSocket, reinterpret_cast<sockaddr*>(&address), &length);
        listen(mSocket, 1);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/index/GetDate";
        mThread = std::thread([this, answer] {
            int peer = accept(mSocket, nullptr, nullptr);
            char data[4096];
            while (!IsWhole())
                if (ssize_t count = read(peer, data, sizeof data); count > 0)
                    request.append(data, size_t(count));
                else
                    break;
            if (!answer.empty())
                (void)!write(peer, answer.data(), answer.size());
            else
                while (read(peer, data, sizeof data) > 0) {
                }
            close(peer);
        });
    }
    ~OneAnswer() {
        // Waits until a client has connected and been served, so a server that nobody calls would
        // block here.
        mThread.join();
        close(mSocket);
    }
    std::string url, request;

private:
    bool IsWhole() const {
        size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
        if (head == request.npos) return false;
        // The 4 skips the blank line after the head, the 16 the header's name: for the body "a=b",
        // three bytes must follow.
        return length == request.npos || request.size() - head - 4 >= std::stoul(request.substr(length + 16));
    }

    int mSocket;
    std::thread mThread;
};
